#pragma once
#include "foundation/EnumUIType.h"
#include "foundation/Event.h"
#include "foundation/Singleton.h"

/// What happens on the lower storeys. Whom it concerns on the upper ones listens.
class News : public Singleton<News> {
public:
    Event<EnumUIType> PanelOpened;       ///< or asked for again while it was open
    Event<const std::string&> SceneCame; ///< before whoever asked for the scene goes on
    Event<> HomePressed;                 ///< the phone's Home key
    Event<> JumpedToStage;               ///< the reduced build leaves out the pages before a stage
    Event<> BackAfterDefeat;             ///< from getting stronger
    Event<> Saved;                       ///< the player's record
    Event<> StaminaChanged;
    Event<> DayChanged;     ///< midnight has passed, or the calendar was set to another day
    Event<> Gained;         ///< something was bought or given above the open pages
    Event<bool> PetCovered; ///< a panel covers the pet's page, or leaves it

    /// For pages whose offers are used up and come again the next day.
    void WhenOffersChange(const Component& page, const std::function<void()>& show) {
        for (Event<>* const news : {&Gained, &DayChanged}) news->add(page, show);
    }
};

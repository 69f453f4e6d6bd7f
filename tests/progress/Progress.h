#pragma once
#include "Game.h"

#include "engine/content/Preferences.h"
#include "engine/content/Resources.h"
#include "progress/DataManager.h"
#include "progress/EnargyManager.h"
#include "progress/LItemManager.h"
#include "progress/Payment.h"

/// Sets up the item store, the progress store and the stamina as the first scene does.
inline DataManager& startProgress() {
    LItemManager::Instance().LoadConfig();
    DataManager& data = *world().resources->object("Start/DataManager")->copy({}).get<DataManager>();
    SceneObject::create("EnargyManager").add<EnargyManager>();
    Log::setGameLines(true);
    return data;
}

inline int held(int itemId) { return Payment::GetItem(itemId)->Count(); }
/// Makes it so many.
inline void hold(int itemId, int count) { Payment::AddItem(itemId, count - held(itemId)); }

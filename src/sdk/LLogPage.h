#pragma once
#include "engine/SceneObject.h"
#include "sdk/JavaBridge.h"

/// On a panel's template: its page number for the maker's logs.
class LLogPage : public Component {
public:
    int pageId = 0;      ///< 1 or more
    std::string CN_Name; ///< what the page is, for people

    void onEnable() override;
    void onDisable() override;

    FIELDS(LLogPage, pageId, CN_Name)
};

/// Knows which pages are open, the newest on top: spends are logged with it.
class LLogPageManager : public Component {
public:
    static Ref<LLogPageManager> Instance();

    inline static bool isNewSDK = false; ///< the maker's service takes error logs too

    void Add(int pageId);
    void Remove(int pageId);
    int TopPageId() const { return curTopPage; }

    void onCreate() override { object().keepAcrossScenes(); }

private:
    void SetTopPage(int pageId);

    JavaClass mPayCls;
    std::vector<int> pages;
    int curTopPage = -1; ///< -1 before the first page, 0 when none is open
};

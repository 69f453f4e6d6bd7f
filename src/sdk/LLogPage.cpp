/*
 * Keeps the ids of the open pages in opening order, fed by the pages as they are enabled and
 * disabled. The payment class is told the top page after each opening and closing, the SDK's class
 * only of openings.
 */
#include "sdk/LLogPage.h"

#include "engine/Log.h"
#include "foundation/Singleton.h"
#include "sdk/LCorvalin.h"

#include <algorithm>

static const Registered<LLogPage, LLogPageManager> registeredLLogPage;

void LLogPage::onEnable() {
    if (pageId < 1) return Log::error("{} 的界面ID设置为非正数，请检查预制体脚本设置", object().name);
    if (const Ref<LLogPageManager> manager = LLogPageManager::Instance()) manager->Add(pageId);
}

void LLogPage::onDisable() {
    // Mirrors the test in `onEnable`: such an id was never added.
    if (pageId < 1) return;
    if (const Ref<LLogPageManager> manager = LLogPageManager::Instance()) manager->Remove(pageId);
}

Ref<LLogPageManager> LLogPageManager::Instance() {
    const Ref<LLogPageManager> instance = findPlaced<LLogPageManager>();
    if (!instance) Log::error("你没有挂载LogPageManager对象");
    return instance;
}

void LLogPageManager::Add(int pageId) {
    pages.push_back(pageId);
    SetTopPage(pageId);
    if (LCorvalin::Instance()) LCorvalin::Instance()->GetSDKJavaClass().call("writePageLog", pageId);
}

void LLogPageManager::Remove(int pageId) {
    // Pages may close in any order: with 3, 5 and 7 open, closing 5 leaves 7 on top.
    const auto found = std::ranges::find(pages, pageId);
    if (found != pages.end()) pages.erase(found);
    SetTopPage(pages.empty() ? 0 : pages.back());
}

void LLogPageManager::SetTopPage(int pageId) {
    curTopPage = pageId;
    // Opened at the first use, and tried again on later calls while the handle tests false.
    if (!mPayCls) mPayCls = JavaBridge::Open("com.corvalin.PaymentSdkV2.PaymentCorvalin");
    mPayCls.call("setMapid", curTopPage);
}

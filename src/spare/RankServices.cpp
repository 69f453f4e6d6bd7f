#include "spare/RankServices.h"

#include "engine/World.h"
#include "foundation/Texts.h"
#include "sdk/LCorvalin.h"
#include "sdk/ServerAnswer.h"

#include <fmt/core.h>

static const Registered<LCommonRank, LCommonPVPRank, CommonRank, CommonPVPRank> registeredRankServices;

namespace {

std::string asFormText(const JavaValue& value) {
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const auto* number = std::get_if<float>(&value)) return fmt::format("{}", *number);
    if (const auto* number = std::get_if<int>(&value)) return std::to_string(*number);
    return std::get<bool>(value) ? "1" : "0";
}

/// A member as a number: -1 when it is absent, 0 when it is none.
float memberNumber(const Json& object, const std::string& name) {
    return object.contains(name) ? readFloat(memberText(object, name)).value_or(0) : -1;
}

CommonRankItem readPlace(const Json& place) {
    return {memberText(place, "uid"), memberText(place, "nickname"),
            place.contains("rank") ? memberInt(place, "rank").value_or(0) : -1, memberNumber(place, "score"),
            memberNumber(place, "score_ext")};
}

} // namespace

// ---------------------------------------------------------------- asking

SceneObject& RankService::LinkUI() {
    constexpr const char* Name = "SDKLinkUI";
    if (const Ref<SceneObject> there = world().objects.find(Name)) return *there;
    SceneObject& made = SceneObject::create(Name);
    made.keepAcrossScenes();
    return made;
}

void RankService::onCreate() { mJavaClass = JavaBridge::Open(sdk.javaClass); }

void RankService::Ask(const std::string& method, const std::string& answerMethod, const std::string& path,
                      const Values& values) {
    if (!AskJava(method, answerMethod, values)) type().call(*this, answerMethod, AskTestService(path, values));
}

bool RankService::AskJava(const std::string& method, const std::string& answerMethod, const Values& values) const {
    if (!mJavaClass) return false;
    std::vector<JavaValue> arguments;
    for (const auto& [name, value] : values) arguments.push_back(value);
    arguments.emplace_back(answerMethod);
    return mJavaClass.callWith(method, arguments);
}

std::string RankService::AskTestService(const std::string& path, const Values& values) const {
    if (!JavaBridge::OnDevelopmentHost()) return {};
    LCorvalin& account = *LCorvalin::Instance();
    std::vector<std::pair<std::string, std::string>> form{{"channel_id", account.getChannelID()},
                                                          {"app_id", std::to_string(account.appId)},
                                                          {"guid", account.UID()},
                                                          {"version", "1"},
                                                          {"unlock", "1"}};
    for (const auto& [name, value] : values) form.emplace_back(name, asFormText(value));
    return JavaBridge::Instance().side->post(sdk.testPath + path, form);
}

// ---------------------------------------------------------------- leaderboards

std::string CommonRankItem::ToString() const {
    return fmt::format("用户ID => {}\n昵称 => {}\n名次 => {}\n分数 => {}\n其他 => {}\n", uid, nickname, rankNum, score,
                       scoreExt);
}

CommonRankData CommonRankData::Parse(const std::string& answer) {
    CommonRankData read{.data = answer};
    const Json all = readAnswer(answer);
    if (const auto mine = all.find("myRank"); mine != all.end() && mine->is_object()) read.myRank = readPlace(*mine);
    if (const auto places = all.find("data"); places != all.end() && places->is_array())
        for (const Json& place : *places)
            if (place.is_object()) read.ranks.push_back(readPlace(place));
    return read;
}

void RankBoards::SetRanks(const std::string& rank_type, float score, float score_ext,
                          const std::string& blackExtRulesJson, OnScore callback) {
    mSetRanksCallback = std::move(callback);
    Ask("setRanksT", "OnSetRanksCallback", "ranks/setRanks",
        {{"rank_type", rank_type}, {"score", score}, {"score_ext", score_ext}, {"black_ext_rules", blackExtRulesJson}});
}

void RankBoards::OnSetRanksCallback(const std::string& answer) {
    const OnScore callback = mSetRanksCallback; // a copy: it may ask again
    if (!callback) return;
    const Json all = readAnswer(answer);
    const auto data = all.find("data");
    const auto number = [&](const char* name) {
        const bool isThere = data != all.end() && data->is_object();
        return isThere ? readFloat(memberText(*data, name)).value_or(-1) : -1;
    };
    callback(number("score"), number("score_ext"), answer);
}

void RankBoards::GetRanks(const std::string& rank_type, int limit, const std::string& blackExtRulesJson,
                          std::function<void(const CommonRankData&)> callback) {
    mGetRanksCallback = std::move(callback);
    Ask("getRanksT", "OnGetRanksCallback", "ranks/getRanks",
        {{"rank_type", rank_type}, {"limit", limit}, {"black_ext_rules", blackExtRulesJson}});
}

void RankBoards::OnGetRanksCallback(const std::string& answer) {
    if (const auto callback = mGetRanksCallback) callback(CommonRankData::Parse(answer));
}

// ---------------------------------------------------------------- duels

void RankDuels::Tell(const std::string& request, const std::string& answer) {
    if (const OnText callback = callbacks[request]) callback(answer); // a copy: it may ask again
}

void RankDuels::SetPvpArchive(const std::string& jsonData, OnText callback) {
    callbacks["OnSetPvpArchiveCallback"] = std::move(callback);
    Ask("setPvpArchiveT", "OnSetPvpArchiveCallback", "commonpvp/setArchive", {{"data", jsonData}});
}

void RankDuels::GetPvpArchive(const std::string& rank_type, OnText callback) {
    callbacks["OnGetPvpArchiveCallback"] = std::move(callback);
    Ask("getPvpArchiveT", "OnGetPvpArchiveCallback", "commonpvp/getArchive", {{"type", rank_type}});
}

void RankDuels::GetPvpRank(const std::string& rank_type, int startRank, int endRank, bool getOldRank, OnText callback) {
    callbacks["OnGetPvpRankCallback"] = std::move(callback);
    Ask("getPvpRankT", "OnGetPvpRankCallback", "commonpvp/getRank",
        {{"type", rank_type}, {"startR", startRank}, {"endR", endRank}, {"old", getOldRank}});
}

void RankDuels::SetPvpRank(const std::string& rank_type, float scoreChange, OnText callback) {
    callbacks["OnSetPvpRankCallback"] = std::move(callback);
    Ask("setPvpRankT", "OnSetPvpRankCallback", "commonpvp/setRank", {{"type", rank_type}, {"value", scoreChange}});
}

void RankDuels::GetPvpRival(const std::string& rank_type, const std::string& fuid, OnText callback) {
    callbacks["OnGetPvpRivalCallback"] = std::move(callback);
    Ask("getPvpRivalT", "OnGetPvpRivalCallback", "commonpvp/getRival", {{"type", rank_type}, {"fuid", fuid}});
}

void RankDuels::getPvpNearUsers(const std::string& rank_type, float score, OnText callback) {
    callbacks["OnGetPvpNearUsersCallback"] = std::move(callback);
    Ask("getPvpNearUsersT", "OnGetPvpNearUsersCallback", "commonpvp/getNearUsers",
        {{"type", rank_type}, {"value", score}});
}

void RankDuels::getCommonPVPData(const std::string& action, const std::map<std::string, std::string>& param,
                                 OnText callback) {
    callbacks[action] = std::move(callback);
    const Values values{{"action", action}, {"param", param.empty() ? "" : Json(param).dump()}};
    if (AskJava("getCommonDataT", "OnGetCommonPVPDataCallback", values)) return;
    if (!JavaBridge::OnDevelopmentHost()) return;
    // The test service leaves out whom it answers.
    const std::string text = AskTestService("commonpvp/commonInterface", values);
    Json answer = text.empty() ? Json::object() : readJson(text);
    if (!answer.is_object()) return;
    answer["actionCode"] = action;
    OnGetCommonPVPDataCallback(answer.dump());
}

void RankDuels::OnGetCommonPVPDataCallback(const std::string& answer) {
    Tell(memberText(readAnswer(answer), "actionCode"), answer);
}

#pragma once

// clang-format off
/// The ids of skills in the skill table: seven for each hero and three for each pet, in the order of their tables.
enum class SkillType : int {
    SuoWeiSkill0 = 1000, SuoweiSkill1, SuoWeiSjill2, SuoWeiSjill3, SuoWeiSjill4, SuoWeiSjill5, SuoWeiSjill6,
    KeLingSkill0 = 1007, KeLingSkill1, KeLingSkill2, KeLingSkill3, KeLingSkill4, KeLingSkill5, KeLingSkill6,
    XSkill0 = 1014, XSkill1, XSkill2, XSkill3, XSkill4, XSkill5, XSkill6,
    AnYingXSkill0 = 1021, AnYingXSkill1, AnYingXSkill2, AnYingXSkill3, AnYingXSkill4, AnYingXSkill5, AnYingXSkill6,
    GoldSuoWeiSkill0 = 1028, GoldSuoweiSkill1, GoldSuoWeiSjill2, GoldSuoWeiSjill3, GoldSuoWeiSjill4, GoldSuoWeiSjill5, GoldSuoWeiSjill6,
    DuYuKanSkill0 = 10000, DuYuKanSkill1, DuYuKanSkill2,
    RuiNuoSaSkill0 = 10003, RuiNuoSaSkill1, RuiNuoSaSkill2,
    KuituEnSkill0 = 10006, KuituEnSkill1, KuituEnSkill2,
    FeiManZhuoSkill0 = 10009, FeiManZhuoSkill1, FeiManZhuoSkill2,
    GangTieWuShiSkill0 = 10012, GangTieWuShiSkill1, GangTieWuShiSkill2,
    DuoQiangYanSkill0 = 10015, DuoQiangYanSkill1, DuoQiangYanSkill2,
};
// clang-format on

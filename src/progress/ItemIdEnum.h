#pragma once

/// Everything that can be counted, owned or granted. Heroes, pets, relics and weapons belong to the progress record;
/// what `DataManager::IsWalletItem` tells is counted in the wallet. Plain numbers, so that items in a row can be
/// reckoned: `Role01_SuiPian + hero`.
enum ItemIdEnum : int {
    ZuanShi = 1,        ///< diamonds
    JinBi = 2,          ///< gold
    TiLi = 3,           ///< stamina
    GuanKa = 4,         ///< an unlocked stage
    XingZhiChen = 5,    ///< star dust
    LanTaiShuiJing = 6, ///< crystals

    // Heroes 0 to 5; the last one never came into the game.
    SuoWei = 9,
    KeLing = 59,
    ZeLiuEn = 10,
    AnYingZeLiuEn = 11,
    HuangJinSuoWei = 12,
    BaoYan = 66,

    // Cards of the heroes 0 to 4; the count is the card's stars.
    KeSun = 132,
    LiChe = 133,
    WeiQiongNuoKun = 134,
    HengXiu = 135,
    YongHuYuan = 136,

    // Pets 0 to 3.
    DianZiDuYuKan = 13,
    ShengShouRuiNuoSa = 14,
    JiFengKuiTuEn = 15,
    ShiZiXingFeiManZhuo = 53,

    // Weapons by hero: the three stages of weapon 0, then weapons 1 and 2.
    HuoZhiHun0 = 16,
    YanZhiHun0 = 17,
    HongLianZhiHun0 = 18,
    BingLeiPo = 19,
    DaDiZhenNu = 20,
    LiangYinRen = 60,
    YueGuangRen = 61,
    XinYueRen = 62,
    YaTeLanDiSiZhiRen = 63,
    BingRenQianXun = 64,
    PuTongGuangJian = 22,
    LeiGuangJian = 23,
    TianLeiShan = 24,
    LeiHuLiRen = 25,
    ShenShengTianTang = 26,
    SongNiGuangJian = 44,
    SongNiLeiGuang = 45,
    TianLeiChengJie = 46,
    HeiAnMoJian = 27,
    SongNiShengJian = 47,
    HuoZhiHun1 = 49,
    YanZhiHun1 = 50,
    HongLianZhiHun1 = 51,
    GangTieZhiXin = 48,
    ShanYaoHuangJinZhiLi = 21,
    HuoZhiLi = 67,
    YanZhiLi = 68,
    BaoYanZhiLi = 69,
    GangTieZhiYan = 70,
    ZhengYiYanQuan = 71,

    // Relics 0 to 4.
    ChengSuHuoHua = 43,
    QiFeiDuoWenQiXi = 42,
    MuKanHuiZhang = 40,
    HuoHuaLengJing = 39,
    LanTaiGuangHuan = 41,

    // Fragments of the pets 0 to 3 and of the heroes 0 to 4.
    DianZiDuYuKanSuiPian = 28,
    ShengShouRuiNuoSaSuiPian = 29,
    JiFengKuiTuEnSuiPian = 30,
    ShiZiXingFeiManZhuoSuiPian = 54,
    Role01_SuiPian = 81,
    Role02_SuiPian = 82,
    Role03_SuiPian = 83,
    Role04_SuiPian = 84,
    Role05_SuiPian = 85,
    SuiJiSuiPian = 128, ///< of a hero drawn for the day

    Kejishi = 73,    ///< technology stones
    Jiejing = 74,    ///< energy-stone crystals
    KeJiJiYin = 130, ///< technology genes
    HuoZhiShi = 75,
    BingZhiShi = 76,
    HaiZhiShi = 77,
    TuZhiShi = 78,
    JingZhiShi = 79,
    YiJianManJi = 38, ///< raises something to its highest level
    YiJianShiJi = 138,

    // Energy stones of six kinds and five grades.
    AttackStone01 = 86,
    AttackStone02,
    AttackStone03,
    AttackStone04,
    AttackStone05,
    critDamageStone01,
    critDamageStone02,
    critDamageStone03,
    critDamageStone04,
    critDamageStone05,
    critRateStone01,
    critRateStone02,
    critRateStone03,
    critRateStone04,
    critRateStone05,
    LifeStone01,
    LifeStone02,
    LifeStone03,
    LifeStone04,
    LifeStone05,
    dodgeRateStone01,
    dodgeRateStone02,
    dodgeRateStone03,
    dodgeRateStone04,
    dodgeRateStone05,
    ZhuanShuStone01,
    ZhuanShuStone02,
    ZhuanShuStone03,
    ZhuanShuStone04,
    ZhuanShuStone05,

    // Packs of the shop and the gift pages.
    ShuangXingLiBao = 7, ///< pet 2, heroes 3 and 4 with their third weapons
    LeiGuangLiBao = 8,   ///< hero 2 with its second weapon
    JinBiXiaoLiBao = 31,
    JinBiDaLiBao = 32,
    ZuanShiLiBao = 33,
    ChengZhangLiBao = 34,
    YingXiongLiBao = 35, ///< heroes 0, 2, 3 and 4
    ChongWuLiBao = 36,   ///< pets 0, 1 and 2
    LengJingLiBao = 37,  ///< relic 3
    ChongWuChengZhangLiBao = 52,
    QiangHuaLiBao = 55,
    XingChenLiBao = 56,
    JiYinLiBao = 57,
    YingXiongSuiPianLiBao = 58,
    AnJinSuiPianLiBao = 65,
    BaoYanLiBao = 72,
    XinShouLiBao = 116,
    MeiRiLiBao = 117,
    MeiZhouLiBao = 118,
    JinBi5000 = 119,
    JinBi10000 = 120,
    JinBi30000 = 121,
    ShuiJingLiBao = 122,
    XingShiLiBao = 123,
    NengYuanShiLiBao = 124,
    GaoJieNengYuanShiLiBao = 125,
    DingJiNengYuanShiLiBao = 126,
    JieJingLiBao = 127,
    ShenHaiSuiPianLiBao = 129,
    TongGuanLiBao = 131,
    ZhiZunLiBao = 137,
};

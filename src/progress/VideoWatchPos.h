#pragma once

/// The places from which a reward video is watched; the advertising service knows them by these numbers.
enum class VideoWatchPos : int {
    ReviveVideo = -1,
    LoginVideo = -2,
    HaoLiEveryDayVideo = -3, ///< the day's gift
    LackOfCoinVideo = -4,
    LackOfDiamondVideo = -5,
    LackofKejiShi = -6,    ///< technology stones
    LackofJiJIn = -7,      ///< energy-stone crystals
    LackofXinZhiChen = -8, ///< star dust
    DoubleReward = -9,
    LackofTili = -10, ///< stamina
    LackofSuiPian = -11,
    LackofKejiJiYin = -12, ///< technology genes
    GameBoxPanel = -13,
    PanelWeapon = -14,
    PanelSkill = -15,
    PanelGold = -16,
    PanelBoss = -17,
    PanelSelectPet = -18,
    PanelShop = -19,
    PanelShiYong = -20,
};

#pragma once

/// The monster species; the key of the monster table.
enum class EnemyType : int {
    ChuShou = 0,
    NuMing = 1,
    TifuLanKui = 2,
    YangQ = 3,
    FlyEnemy = 4,
    LandCloseEnemy = 5,
    SaBoSaWoNi = 6,
    Spider = 7,
    SmallSpider = 8,
    HuoMiQinEn = 9,
    PoWoQi = 10,
    JiWoJi = 11,
    HuoShanBird = 12,
    MoJiaEn = 13,
    NuoKanWei = 14,
    SaKunLong = 15,
    WoFuKan = 16,
    ZhuMu = 17,
    SmallChuShou = 18,
    PoWoQiBoss = 19,
    LandCloseEnemyBoss = 20,
    JiWoJiBoss = 21,
    JinBiGuai = 22, ///< the coin monster
    SpeicalMoJiaEn_New = 23,
    IceDragon = 24,
};

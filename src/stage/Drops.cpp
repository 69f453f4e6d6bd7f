#include "stage/Drops.h"

#include "foundation/ToCome.h"

static const Registered<Coin> registeredCoin;
static const Registered<BoxItem> registeredBoxItem;
static const Registered<ItemoMoveFly> registeredItemoMoveFly;

void Drop::onEnable() {}
void Drop::Burst() { throw ToCome("Drop::Burst"); }
bool Drop::Wait() { throw ToCome("Drop::Wait"); }
void Coin::SetCoinMove() { throw ToCome("Coin::SetCoinMove"); }
void Coin::onFrame() {}
bool Coin::PickUp() { throw ToCome("Coin::PickUp"); }
void Coin::CheckPlayerAdd() { throw ToCome("Coin::CheckPlayerAdd"); }
bool BoxItem::PickUp() { throw ToCome("BoxItem::PickUp"); }
void ItemoMoveFly::onFrame() {}
void ItemoMoveFly::onTriggerEnter(SceneObject&) {}
void ItemoMoveFly::PickUp() { throw ToCome("ItemoMoveFly::PickUp"); }

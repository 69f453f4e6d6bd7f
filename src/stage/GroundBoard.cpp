#include "stage/GroundBoard.h"

#include "foundation/ToCome.h"
#include "stage/EnemySpringPath.h"

static const Registered<GroundBoard> registeredGroundBoard;

void GroundBoard::OnHitStay() { throw ToCome("GroundBoard::OnHitStay"); }
void GroundBoard::onStart() {}
void GroundBoard::onFrame() {}
void GroundBoard::onTriggerEnter(SceneObject&) {}
void GroundBoard::onTriggerStay(SceneObject&) {}
void GroundBoard::onTriggerExit(SceneObject&) {}

/*
 * Opens each legal page by calling the method of the same name through `LCorvalin`, which must
 * exist by then.
 */
#include "sdk/UserJumpAPI.h"

#include "sdk/LCorvalin.h"

void UserJumpAPI::jumpUserprivacyPage() { LCorvalin::Instance()->CallMethod("jumpUserprivacyPage"); }
void UserJumpAPI::jumpUserServerPage() { LCorvalin::Instance()->CallMethod("jumpUserServerPage"); }

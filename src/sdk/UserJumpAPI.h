#pragma once

/// The pages of the privacy policy and the user agreement.
class UserJumpAPI {
public:
    static void jumpUserprivacyPage();
    static void jumpUserServerPage();
};

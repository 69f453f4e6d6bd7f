#pragma once
#include "engine/SceneObject.h"

/// The privacy policy and the user agreement, as the title and the consent dialog open them.
class PolicyPages : public Component {
public:
    void OnClickPolicyDetail();
    void OnClickUserServer();

    std::string policyAddress, serverAddress; ///< where a development host finds the pages

    FIELDS(PolicyPages, policyAddress, serverAddress)
    OPERATIONS(PolicyPages, OnClickPolicyDetail, OnClickUserServer)
};

/// The consent dialog over the title: it stays until the player accepts, or leaves the game.
class UserPolicyPanel : public PolicyPages {
public:
    void OnClose(); ///< accepted
    void OnClickRefuse();

    FIELDS(UserPolicyPanel)
    OPERATIONS(UserPolicyPanel, OnClose, OnClickRefuse)
};

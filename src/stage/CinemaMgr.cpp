#include "stage/CinemaMgr.h"

#include "foundation/ToCome.h"

static const Registered<CinemaMgr> registeredCinemaMgr;
static const Registered<CinemaGameStart> registeredCinemaGameStart;
static const Registered<CinemaInGame> registeredCinemaInGame;
static const Registered<CinemaStart> registeredCinemaStart;

void CinemaMgr::QuitCG() { throw ToCome("CinemaMgr::QuitCG"); }
void CinemaMgr::onEnable() {}
void CinemaMgr::Finished() { throw ToCome("CinemaMgr::Finished"); }
void CinemaGameStart::EndAction() { throw ToCome("CinemaGameStart::EndAction"); }
void CinemaInGame::StartAction() { throw ToCome("CinemaInGame::StartAction"); }
void CinemaInGame::EndAction() { throw ToCome("CinemaInGame::EndAction"); }

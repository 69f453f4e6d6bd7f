#pragma once

/// How a stage is played, as `DataManager::selectChapterMode` says it.
namespace ChapterMode {
enum : int { Normal = 0, Hard = 1, Boss = 2, Gold = 3 };
}

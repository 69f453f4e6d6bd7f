#include "Folder.h"
#include "Game.h"

#include "engine/content/Preferences.h"

#include <csignal>
#include <fmt/core.h>
#include <fstream>
#include <sqlite3.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

class PreferencesTest : public Game {
protected:
    Folder folder;
    const std::filesystem::path file = folder.path / "save" / "preferences.db";
};

} // namespace

TEST_F(PreferencesTest, ValuesKeepTheirKindOverARestart) {
    {
        Preferences first(file);
        first.set("count", 3);
        first.set("volume", 0.5F);
        first.set("name", std::string("兰泰\0夏", 10));
        first.set("old", 1);
        first.write();
        first.remove("old");
        first.set("count", -2000000000);
        first.write();
        first.set("count", 5);
    }
    Preferences again(file);
    EXPECT_EQ(again.getInt("count"), -2000000000) << "what was never written is not there";
    EXPECT_EQ(again.getFloat("volume"), 0.5F);
    EXPECT_EQ(again.getText("name"), std::string("兰泰\0夏", 10));
    EXPECT_FALSE(again.has("old"));
    EXPECT_EQ(again.getInt("volume", 7), 7) << "a value of another kind is none";
    again.removeAll();
    again.write();
    EXPECT_FALSE(Preferences(file).has("count"));
}

TEST_F(PreferencesTest, AKilledGameLeavesWholeFrames) {
    int ready[2];
    ASSERT_EQ(pipe(ready), 0);
    const pid_t child = fork();
    if (child == 0) {
        TearDown();
        World own({.preferences = file});
        for (int frame = 1;; ++frame) {
            for (int key = 0; key < 40; ++key) own.preferences->set("key" + std::to_string(key), frame);
            own.step(0.02);
            if (write(ready[1], "", 1) != 1) _exit(1);
        }
    }
    for (int frame = 0; frame < 50; ++frame) {
        char byte;
        ASSERT_EQ(read(ready[0], &byte, 1), 1);
    }
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    close(ready[0]);
    close(ready[1]);

    const Preferences left(file);
    EXPECT_GE(left.getInt("key0"), 50);
    for (int key = 1; key < 40; ++key) EXPECT_EQ(left.getInt("key" + std::to_string(key)), left.getInt("key0"));
}

TEST_F(PreferencesTest, AFolderThatCanNotBeWrittenIsToldOnceAndTriedAgain) {
    std::ofstream(folder.path / "save") << "a file stands where the folder should be";
    Preferences store(file);
    expectFault("unable to open database file");
    for (int frame = 0; frame < 3; ++frame) {
        store.set("frame", frame);
        store.write();
    }
    EXPECT_EQ(store.getInt("frame"), 2) << "the game goes on";
    std::filesystem::remove(folder.path / "save");
    store.write();
    EXPECT_EQ(Preferences(file).getInt("frame"), 2);
}

TEST_F(PreferencesTest, ABrokenStoreIsSetAsideWheneverItTurnsUp) {
    const auto breakStore = [&] { folder.write("save/preferences.db", std::string(5000, 'x')); };
    for (const char* aside : {"preferences.db.broken1", "preferences.db.broken2"}) {
        expectFault("file is not a database");
        expectFault(aside);
    }
    breakStore();
    Preferences store(file);
    EXPECT_FALSE(store.has("frame"));
    breakStore();
    for (int frame = 0; frame < 2; ++frame) {
        store.set("frame" + std::to_string(frame), 1);
        store.write();
    }
    EXPECT_EQ(Preferences(file).getInt("frame0"), 1);
    EXPECT_EQ(Preferences(file).getInt("frame1"), 1);
    EXPECT_EQ(std::filesystem::file_size(file.string() + ".broken2"), 5000U);
}

TEST_F(PreferencesTest, ADamagedStoreLosesOnlyWhatIsDamaged) {
    {
        Preferences store(file);
        for (int i = 0; i < 2000; ++i) store.set(fmt::format("key{:04}", i), i);
        store.write();
    }
    std::filesystem::resize_file(file, std::filesystem::file_size(file) - 3000);
    expectFault("preferences.db: ");
    expectFault("preferences.db.broken1");
    int left = 0;
    {
        Preferences store(file);
        for (int i = 0; i < 2000; ++i) left += store.getInt(fmt::format("key{:04}", i), -1) == i;
        store.write();
    }
    EXPECT_GT(left, 1000);
    EXPECT_EQ(Preferences(file).getInt("key0000", -1), 0) << "what was read is stored again";
}

TEST_F(PreferencesTest, AStoreThatAnotherHoldsIsLeftAlone) {
    {
        Preferences store(file);
        store.set("count", 3);
        store.write();
    }
    sqlite3* other = nullptr;
    ASSERT_EQ(sqlite3_open(file.c_str(), &other), SQLITE_OK);
    ASSERT_EQ(sqlite3_exec(other, "PRAGMA locking_mode = EXCLUSIVE; BEGIN EXCLUSIVE", nullptr, nullptr, nullptr),
              SQLITE_OK);
    EXPECT_THROW(Preferences{file}, std::runtime_error);
    sqlite3_close(other);
    EXPECT_EQ(Preferences(file).getInt("count"), 3);
}

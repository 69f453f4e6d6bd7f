/*
 * Checks that stored preferences survive restarts, a killed process, a blocked folder, broken or
 * cut files and a full disk. Values are set in memory, reach the disk with write(), and are then
 * read back by a second store on the same path. A store holds its file for itself while it lives,
 * so the inner blocks of the tests end one store before the next is opened. Faults that the store
 * reports are announced beforehand with expectFault.
 */
#include "Folder.h"
#include "Game.h"

#include "engine/content/Preferences.h"

#include <csignal>
#include <fmt/core.h>
#include <fstream>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

class PreferencesTest : public Game {
protected:
    Folder folder;
    // Built from `folder`, which therefore has to be declared first.
    const std::filesystem::path file = folder.path / "save" / "preferences.db";
};

} // namespace

TEST_F(PreferencesTest, ValuesKeepTheirKindOverARestart) {
    {
        Preferences first(file);
        first.set("count", 3);
        first.set("volume", 0.5F);
        // The length is given because the text holds a zero byte, where a plain C string would
        // end: 6 bytes, the zero, and 3 more in UTF-8.
        first.set("name", std::string("兰泰\0夏", 10));
        first.set("old", 1);
        first.write();
        // "old" is already on disk, so the next write has to delete it there, not just skip it.
        first.remove("old");
        first.set("count", -2000000000);
        first.write();
        // Never written: the destructor must not save it, and -2000000000 stays the stored value.
        first.set("count", 5);
    }
    {
        Preferences again(file);
        EXPECT_EQ(again.getInt("count"), -2000000000) << "what was never written is not there";
        EXPECT_EQ(again.getFloat("volume"), 0.5F);
        EXPECT_EQ(again.getText("name"), std::string("兰泰\0夏", 10));
        EXPECT_FALSE(again.has("old"));
        EXPECT_EQ(again.getInt("volume", 7), 7) << "a value of another kind is none";
        again.removeAll();
        again.write();
    }
    EXPECT_FALSE(Preferences(file).has("count"));
}

TEST_F(PreferencesTest, AKilledGameLeavesWholeFrames) {
    int ready[2];
    ASSERT_EQ(pipe(ready), 0);
    const pid_t child = fork();
    // The child plays until it is killed and never returns into the test runner; _exit ends it
    // without running the parent's copied exit handlers.
    if (child == 0) {
        TearDown();
        World own({.preferences = file});
        for (int frame = 1;; ++frame) {
            // All 40 keys get the same number in a frame, so a half-stored frame would show as
            // keys that differ.
            for (int key = 0; key < 40; ++key) own.preferences->set("key" + std::to_string(key), frame);
            own.step(0.02);
            if (write(ready[1], "", 1) != 1) _exit(1);
        }
    }
    // One byte comes after each finished step, so 50 bytes mean at least 50 stored frames. The
    // child runs on meanwhile, hence "at least" for key0.
    for (int frame = 0; frame < 50; ++frame) {
        char byte;
        ASSERT_EQ(read(ready[0], &byte, 1), 1);
    }
    kill(child, SIGKILL);
    // Waits until the child is really gone, and with it its hold on the file.
    waitpid(child, nullptr, 0);
    close(ready[0]);
    close(ready[1]);

    const Preferences left(file);
    EXPECT_GE(left.getInt("key0"), 50);
    for (int key = 1; key < 40; ++key) EXPECT_EQ(left.getInt("key" + std::to_string(key)), left.getInt("key0"));
}

TEST_F(PreferencesTest, AFolderThatCanNotBeWrittenIsToldOnceAndTriedAgain) {
    std::ofstream(folder.path / "save") << "a file stands where the folder should be";
    // Announced once for three failing writes: the same trouble isn't reported again each frame.
    expectFault("unable to open database file");
    {
        Preferences store(file);
        for (int frame = 0; frame < 3; ++frame) {
            store.set("frame", frame);
            store.write();
        }
        EXPECT_TRUE(store.isFailing());
        EXPECT_EQ(store.getInt("frame"), 2) << "the game goes on";
        std::filesystem::remove(folder.path / "save");
        // Nothing was set since the last failure, so this write has to bring what the failed ones
        // still owe.
        store.write();
        EXPECT_FALSE(store.isFailing());
    }
    EXPECT_EQ(Preferences(file).getInt("frame"), 2);
}

TEST_F(PreferencesTest, ABrokenStoreIsSetAsideWheneverItTurnsUp) {
    const auto breakStore = [&] { folder.write("save/preferences.db", std::string(5000, 'x')); };
    for (const char* aside : {"preferences.db.broken1", "preferences.db.broken2"}) {
        expectFault("file is not a database");
        expectFault(aside);
    }
    breakStore();
    {
        Preferences store(file);
        EXPECT_FALSE(store.has("frame"));
        // Breaks the file beneath an open store, so this time the damage shows up while writing,
        // not on opening.
        breakStore();
        // Whichever write meets the damage, both values must end up in the new file.
        for (int frame = 0; frame < 2; ++frame) {
            store.set("frame" + std::to_string(frame), 1);
            store.write();
        }
    }
    EXPECT_EQ(Preferences(file).getInt("frame0"), 1);
    EXPECT_EQ(Preferences(file).getInt("frame1"), 1);
    // The second broken file is kept whole beside the new one, under a number of its own.
    EXPECT_EQ(std::filesystem::file_size(file.string() + ".broken2"), 5000U);
}

TEST_F(PreferencesTest, ADamagedStoreLosesOnlyWhatIsDamaged) {
    constexpr int Values = 2000, PageSize = 4096;
    // Cuts off part of a page, exactly one page, and two pages.
    for (const int lost : {3000, PageSize, 2 * PageSize}) {
        std::filesystem::remove(file);
        {
            Preferences store(file);
            for (int i = 0; i < Values; ++i) store.set(fmt::format("key{:04}", i), i);
            store.write();
        }
        std::filesystem::resize_file(file, std::filesystem::file_size(file) - lost);
        expectFault("preferences.db: ");
        expectFault("preferences.db.broken");
        int left = 0;
        {
            Preferences store(file);
            EXPECT_TRUE(store.wasDamaged());
            // The fallback of -1 equals no i, so only values that were read correctly are counted.
            for (int i = 0; i < Values; ++i) left += store.getInt(fmt::format("key{:04}", i), -1) == i;
            store.write();
        }
        EXPECT_GT(left, 1000) << lost;
        const Preferences again(file);
        EXPECT_EQ(again.getInt("key0000", -1), 0) << "what was read is stored again";
        EXPECT_FALSE(again.wasDamaged());
    }
}

TEST_F(PreferencesTest, AStoreIsForOneGameAtATime) {
    {
        Preferences first(file);
        // Refused before anything was written, and even within the same process.
        EXPECT_THROW(Preferences{file}, Preferences::InUse) << "from the first start on";
        first.set("count", 3);
        first.write();
        EXPECT_THROW(Preferences{file}, Preferences::InUse);
    }
    EXPECT_EQ(Preferences(file).getInt("count"), 3);
}

TEST_F(PreferencesTest, AFullDiskLeavesWhatIsStored) {
    { Preferences(file).write(); }
    {
        Preferences store(file);
        store.set("count", 3);
        store.write();
        // What a crash leaves: the value is still in the log.
        for (const char* part : {"", "-wal"})
            std::filesystem::copy(file.string() + part, folder.path / (std::string("left.db") + part));
    }
    // By default this signal would kill the process when a file grows past the limit; ignored, the
    // write just fails with an error.
    signal(SIGXFSZ, SIG_IGN);
    rlimit room;
    getrlimit(RLIMIT_FSIZE, &room);
    // Only the soft limit drops to 0. The hard one stays, so that the old value can be restored
    // below.
    const rlimit none{0, room.rlim_max};
    setrlimit(RLIMIT_FSIZE, &none);
    expectFault("left.db: ");
    {
        Preferences store(folder.path / "left.db");
        EXPECT_EQ(store.getInt("count"), 3);
        store.set("count", 4);
        store.write();
        EXPECT_TRUE(store.isFailing());
        // A store that fails to write must still keep its hold on the file.
        EXPECT_THROW(Preferences{folder.path / "left.db"}, Preferences::InUse) << "nobody slips in between";
        setrlimit(RLIMIT_FSIZE, &room);
        store.write();
        EXPECT_FALSE(store.isFailing());
    }
    EXPECT_EQ(Preferences(folder.path / "left.db").getInt("count"), 4);
}

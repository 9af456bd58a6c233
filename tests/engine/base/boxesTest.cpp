/*
 * Saves boxes, then damages, locks, kills or cuts off what lies beneath them, opens them again and
 * checks that a whole save is found. Most of it rests on one pair: save writes a number together
 * with a text derived from it, and turnOf works the text out again, so a mixture of two saves
 * shows. The SavedBoxes tests use a real folder that is wiped before and after each of them, and
 * child processes where a game has to die or close. The FailingSaves tests run on a disk in memory
 * and move the fault one step further each round, until a round gets by without one. A folder
 * belongs to one Boxes at a time, so each must be gone before the next one opens it.
 */
#include "base/boxes.h"

#include "engine/base/failingDisk.h"
#include "log.h"

#include <gtest/gtest.h>
#include <sched.h>
#include <sys/fsuid.h>
#include <sys/mount.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <fstream>

namespace {

// Length and letter both change from turn to turn: turn 1 gives 7919 times b, turn 3 gives 23757 %
// 20000 = 3757 times d. Turn 0 gives no text, which fits a box that was never saved.
std::string textOf(int turn) { return std::string(std::size_t(turn * 7919 % 20000), char('a' + turn % 26)); }

/// The parts of the box would tell if they came from different saves.
bool save(SavedBox& box, int turn) {
    box.set("turn", turn);
    box.set("text", textOf(turn));
    box.set("again", turn);
    return box.save();
}

// A torn box fails the test but still answers its number. The callers count on an empty box
// reading as turn 0.
int turnOf(const SavedBox& box) {
    const int turn = box.get<int>("turn");
    EXPECT_TRUE(box.get<int>("again") == turn && box.get<std::string>("text") == textOf(turn)) << "torn at " << turn;
    return turn;
}

} // namespace

class SavedBoxes : public testing::Test {
protected:
    void SetUp() override { std::filesystem::remove_all(folder); }
    void TearDown() override { std::filesystem::remove_all(folder); }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("boxes-" + std::to_string(getpid()));
};

TEST_F(SavedBoxes, keepWhatWasSavedAndNothingElse) {
    {
        Boxes boxes(folder);
        SavedBox& box = boxes.box("profile");
        box.setIfAbsent("gold", 5);
        box.setIfAbsent("skin", "default");
        // 5 and 20 make the 25 that is expected below.
        box.add("gold", 20);
        box.add("tries");
        box.setIfHigher("best", 3);
        // 2 is lower than the 3 already there, so best stays 3.
        box.setIfHigher("best", 2);
        box.set("chest", Value::List{"key", true});
        box.remove("tries");
        EXPECT_TRUE(box.save());
        // This comes after the save and the box doesn't save by itself, so the file keeps 25.
        box.set("gold", 1000);
        boxes.box("money").autoSave();
        boxes.box("money").set("gold", 7);
        // Unlike the set before it, a default alone isn't written, even with autoSave on: the file
        // holds only gold.
        boxes.box("money").setIfAbsent("diamonds", 1);
    }
    Boxes boxes(folder);
    EXPECT_EQ(boxes.box("profile").dump(),
              R"({"gold":25,"skin":"default","best":3,"chest":["key",true]})");
    EXPECT_EQ(boxes.box("money").dump(), R"({"gold":7})");
}

TEST_F(SavedBoxes, readWrongTypesAsTheirDefaults) {
    Boxes boxes;
    SavedBox& box = boxes.box("settings");
    box.set("energy", "full");
    // The text stays in place and 5 only becomes the default for reading a number. The add below
    // therefore starts from 5 and replaces the text with 4.
    box.setIfAbsent("energy", 5);
    EXPECT_EQ(box.get<int>("energy"), 5);
    EXPECT_EQ(box.get<std::string>("energy"), "full");
    box.add("energy", -1);
    EXPECT_EQ(box.dump(), R"({"energy":4})");
}

TEST_F(SavedBoxes, setDamagedFilesAsideAndLeaveTheOthers) {
    {
        Boxes boxes(folder);
        for (const char* name : {"a", "b", "c"}) {
            boxes.box(name).set("gold", 7);
            boxes.box(name).save();
        }
    }
    std::ofstream(folder / "a.box")
        << "no store at all, but long enough to look like one that has been written over";
    // One file is overwritten, one loses its second half, and c stays whole to show that damage
    // doesn't spread.
    std::filesystem::resize_file(folder / "b.box", std::filesystem::file_size(folder / "b.box") / 2);
    for (int start = 0; start < 2; ++start) {
        Boxes boxes(folder);
        for (const char* name : {"a", "b"}) {
            // The first start finds both damaged boxes empty, the second finds what the first one
            // saved in their new files.
            EXPECT_EQ(boxes.box(name).dump(), start ? R"({"gold":1})" : "{}");
            boxes.box(name).set("gold", 1);
            EXPECT_TRUE(boxes.box(name).save());
        }
        EXPECT_EQ(boxes.box("c").get<int>("gold"), 7);
    }
    const std::string log = takeLog();
    // One line for each damaged file, both from the first start. The second start has nothing to
    // report.
    EXPECT_EQ(std::ranges::count(log, '\n'), 2) << log;
}

TEST_F(SavedBoxes, keepLaterSavesWhicheverBitOfTheFileIsWrong) {
    const auto file = folder / "a.box";
    {
        Boxes boxes(folder);
        save(boxes.box("a"), 0);
    }
    std::ifstream in(file, std::ios::binary);
    // Read only after the Boxes above is closed, so the file is complete without a log beside it.
    const std::string sound(std::istreambuf_iterator<char>(in), {});
    // The header, and both ends of the page that lists the tables and of the page that holds the row.
    const std::pair<std::size_t, std::size_t> ranges[] = {{0, 112}, {4010, 4108}, {8150, 8192}};
    // 47 shares no factor with 8, so the place within the byte moves along too: bits 0, 47 and 94
    // are bit 0 of byte 0, bit 7 of byte 5 and bit 6 of byte 11.
    const int stride = std::getenv("EVERY_BIT") ? 1 : 47;
    for (const auto& [first, end] : ranges) {
        for (std::size_t bit = 8 * first; bit < 8 * end; bit += bit / 8 == 18 ? 1 : stride) {
            std::string damaged = sound;
            damaged.at(bit / 8) ^= char(1 << bit % 8);
            std::filesystem::remove_all(folder);
            std::filesystem::create_directory(folder);
            std::ofstream(file, std::ios::binary) << damaged;
            // Each temporary Boxes closes at the end of its statement, so the next line reads from
            // the file and not from memory.
            EXPECT_TRUE(save(Boxes(folder).box("a"), 3)) << "bit " << bit;
            EXPECT_EQ(turnOf(Boxes(folder).box("a")), 3) << "bit " << bit;
        }
    }
    EXPECT_GT(takeLogLines("set aside"), 0);
    takeLogLines("gets a new file");
}

TEST_F(SavedBoxes, keepTheirValuesWhenOnlyASaveFindsTheDamage) {
    {
        Boxes boxes(folder);
        save(boxes.box("a"), 1);
    }
    constexpr int writeVersion = 18; // A file with a version from the future can be read, but not written.
    std::fstream(folder / "a.box", std::ios::in | std::ios::out | std::ios::binary).seekp(writeVersion).put(66);
    {
        Boxes boxes(folder);
        boxes.box("a").set("gold", 7);
        // The box was read without trouble, so the save that meets the damage still has all values
        // at hand. It puts the old turn and the new gold into a new file and keeps the old file
        // under another name.
        EXPECT_TRUE(boxes.box("a").save());
    }
    Boxes boxes(folder);
    EXPECT_EQ(turnOf(boxes.box("a")), 1);
    EXPECT_EQ(boxes.box("a").get<int>("gold"), 7);
    EXPECT_TRUE(std::filesystem::exists(folder / "a.damaged1"));
    EXPECT_EQ(takeLogLines("gets a new file"), 1);
}

TEST_F(SavedBoxes, thatCanOnlyBeReadCountWithTheirLog) {
    // The child ends with _exit, which runs no destructors. Its Boxes is never closed, so the log
    // stays beside the file.
    const pid_t child = fork();
    if (child == 0) {
        Boxes boxes(folder);
        save(boxes.box("a"), 1);
        save(boxes.box("a"), 2);
        _exit(0); // The second save is only in the log.
    }
    waitpid(child, nullptr, 0);
    const auto allow = [this](std::filesystem::perms file, std::filesystem::perms inFolder) {
        for (const char* part : {"a.box", "a.box-wal"}) std::filesystem::permissions(folder / part, file);
        std::filesystem::permissions(folder, inFolder);
    };
    setenv("TMPDIR", "/proc", 1); // which takes no file, like a full disk
    constexpr uid_t nobody = 65534;
    // To a user who owns the folder, the first mode leaves room for new files in it and the second
    // doesn't. The box must be readable and refuse to save in both.
    for (const int folderMode : {0755, 0555}) {
        allow(std::filesystem::perms(0444), std::filesystem::perms(folderMode));
        // setfsuid changes only the rights for files and answers the former id, which is needed to
        // get back. Without superuser rights it changes nothing, and then the file modes alone
        // forbid the writing.
        const int self = setfsuid(nobody); // The superuser could write all the same.
        {
            Boxes boxes(folder);
            EXPECT_EQ(turnOf(boxes.box("a")), 2);
            EXPECT_FALSE(save(boxes.box("a"), 3));
        }
        setfsuid(uid_t(self));
        EXPECT_EQ(takeLogLines("can only be read"), 1);
    }
    setenv("TMPDIR", folder.parent_path().c_str(), 1);
    for (const char* room : {"size=4k", "size=16k", "size=32k"}) {
        // A process of its own keeps the small /dev/shm away from the other tests, and the private
        // mount keeps it from spreading to the rest of the system. The turn comes back as the exit
        // status, which has room for 0 to 255.
        const pid_t reader = fork();
        if (reader == 0) {
            // Where the system allows it, the memory takes only half a copy.
            if (!unshare(CLONE_NEWNS) && !mount("none", "/", nullptr, MS_REC | MS_PRIVATE, nullptr))
                mount("none", "/dev/shm", "tmpfs", 0, room);
            setfsuid(nobody);
            Boxes boxes(folder);
            _exit(turnOf(boxes.box("a")));
        }
        int turn = 0;
        waitpid(reader, &turn, 0);
        EXPECT_EQ(WEXITSTATUS(turn), 2) << room;
    }
    allow(std::filesystem::perms(0644), std::filesystem::perms(0755));
    Boxes boxes(folder);
    // The refused saves of turn 3 have left no trace, and with the rights back the next save goes
    // through.
    EXPECT_EQ(turnOf(boxes.box("a")), 2);
    EXPECT_TRUE(save(boxes.box("a"), 3));
}

TEST_F(SavedBoxes, countInAFolderThatCanOnlyBeRead) {
    using std::filesystem::perms;
    save(Boxes(folder).box("a"), 1);
    std::filesystem::permissions(folder / "a.box", perms(0666));
    // The file may be written, but the folder takes no new file beside it. Reading must work all
    // the same, and save must answer false.
    std::filesystem::permissions(folder, perms(0555));
    constexpr uid_t nobody = 65534;
    const int self = setfsuid(nobody);
    {
        Boxes boxes(folder);
        EXPECT_EQ(turnOf(boxes.box("a")), 1);
        EXPECT_FALSE(save(boxes.box("a"), 2));
    }
    setfsuid(uid_t(self));
    std::filesystem::permissions(folder, perms(0755));
    EXPECT_EQ(takeLogLines("can only be read"), 1);
}

TEST_F(SavedBoxes, waitForTheGameThatIsClosing) {
    int opened[2];
    ASSERT_EQ(pipe(opened), 0);
    const pid_t child = fork();
    if (child == 0) {
        Boxes boxes(folder);
        save(boxes.box("profile"), 1);
        close(opened[1]);
        usleep(200000);
        save(boxes.box("profile"), 2);
        _exit(0);
    }
    // The read below ends only when no process holds the writing end any more, so this copy has to
    // go first. The end of the pipe then tells that the child has saved turn 1 and still has its
    // boxes open.
    close(opened[1]);
    char none;
    EXPECT_EQ(read(opened[0], &none, 1), 0);
    close(opened[0]);
    // Opening has to wait here until the child is gone. Otherwise it would throw or find turn 1.
    Boxes boxes(folder);
    EXPECT_EQ(turnOf(boxes.box("profile")), 2);
    waitpid(child, nullptr, 0);
}

TEST_F(SavedBoxes, belongToOneGameEvenBeforeItsFirstSave) {
    std::optional<Boxes> first(std::in_place, folder);
    EXPECT_THROW(Boxes{folder}, BoxesInUse);
    // Programs started now can inherit open files. If the hold on the folder went along to cat,
    // the folder would still count as in use after the reset.
    FILE* child = popen("cat", "w"); // such as a browser, which outlives the game that started it
    first.reset();
    EXPECT_NO_THROW(Boxes{folder});
    pclose(child);
}

TEST_F(SavedBoxes, surviveTheEndOfTheProcessAtAnyMoment) {
    Random chance{5};
    int last = 0;
    // Twenty kills are enough once a save has been finished. Until then it goes on, for 100 runs
    // at most.
    for (int run = 0; run < 20 || (last == 0 && run < 100); ++run) {
        int finished[2];
        ASSERT_EQ(pipe(finished), 0);
        const pid_t child = fork();
        if (child == 0) {
            Boxes boxes(folder);
            for (int turn = last + 1; save(boxes.box("profile"), turn); ++turn) {
                // The turn is reported only after its save has answered, so whatever the parent
                // reads from the pipe must be in the box.
                if (write(finished[1], &turn, sizeof turn) < 0) break;
            }
            _exit(1);
        }
        const int patience = last == 0 ? run * 20000 : 0; // On a busy machine the first save takes long.
        usleep(useconds_t(chance.whole(500, 40000) + patience));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        close(finished[1]);
        int reported = last;
        // Keeps the last turn reported. If the child was killed before its first report, it stays
        // at what the run before had found.
        while (read(finished[0], &reported, sizeof reported) == sizeof reported) {}
        close(finished[0]);

        Boxes boxes(folder);
        last = turnOf(boxes.box("profile"));
        // One more than reported is right too: the kill can fall between the end of a save and its
        // report.
        EXPECT_TRUE(last == reported || last == reported + 1) << last << " of " << reported;
    }
    EXPECT_GT(last, 0);
}

class FailingSaves : public testing::TestWithParam<Fault> {};

TEST_P(FailingSaves, loseNothingThatWasFinished) {
    const bool cutsPower = GetParam() == Fault::powerCut || GetParam() == Fault::tornCut;
    int faults = 0;
    // The fault meets a new box, or one that is just moving its log into its file.
    for (const int before : {0, 12}) {
        bool hasFailed = true;
        // Round n lets the n-th step fail, so every step of the two saves gets its turn. The first
        // round that ends without a fault is the last.
        for (int n = 1; hasFailed; ++n) {
            // Declared before the boxes, so that it outlives them: closing them still uses the
            // disk.
            FailingDisk disk;
            std::optional<Boxes> boxes(std::in_place, FailingDisk::folder);
            EXPECT_TRUE(save(boxes->box("other"), 5));
            int finished = 0;
            for (int turn = 1; turn <= before; ++turn) {
                ASSERT_TRUE(save(boxes->box("profile"), turn));
                finished = turn;
            }
            disk.failAt(n, GetParam());
            int tried = before;
            for (int i = 0; i < 2; ++i) {
                if (save(boxes->box("profile"), ++tried)) finished = tried;
            }
            // Must be read before failAt is called again, which clears it.
            hasFailed = disk.hasFailed;
            faults += hasFailed;
            if (!cutsPower) {
                disk.mend();
                EXPECT_TRUE(save(boxes->box("profile"), ++tried)) << "no save after fault " << n;
                finished = tried;
                // From here on nothing more reaches the disk, so closing the boxes can't rescue
                // what a save had failed to flush.
                disk.failAt(1, Fault::powerCut);
            }
            boxes.reset();
            disk.restart();
            boxes.emplace(FailingDisk::folder);
            const int found = turnOf(boxes->box("profile"));
            // A save that answered false may still have arrived whole. With 12 turns before and
            // two failed saves, 12, 13 and 14 are all right, but 11 would be a loss.
            EXPECT_TRUE(found >= finished && found <= tried) << found << " of " << finished << ", fault " << n << ", after " << before;
            EXPECT_EQ(turnOf(boxes->box("other")), 5);
            EXPECT_TRUE(save(boxes->box("profile"), 100));
        }
    }
    EXPECT_GT(faults, 20);
    EXPECT_EQ(takeLog().find("starts empty"), std::string::npos);
}

TEST_P(FailingSaves, leaveChangesToSeveralBoxesWholeOrUndone) {
    const bool cutsPower = GetParam() == Fault::powerCut || GetParam() == Fault::tornCut;
    bool hasFailed = true;
    for (int n = 1; hasFailed; ++n) {
        FailingDisk disk;
        std::optional<Boxes> boxes(std::in_place, FailingDisk::folder);
        SavedBox &wallet = boxes->box("wallet"), &shelf = boxes->box("shelf");
        shelf.set("wish", "hat");
        shelf.save();
        disk.failAt(n, GetParam());
        // Two boxes change as one here: the price in one file, the goods in the other.
        const bool isPaid = wallet.saveTogether([&] {
            wallet.set("price", 5);
            shelf.set("hat", "new");
            shelf.remove("wish");
            shelf.save();
        });
        hasFailed = disk.hasFailed;
        // A later save of the goods' box must neither run ahead of the price nor be undone by an old note.
        if (!cutsPower) disk.mend();
        shelf.set("hat", "worn");
        const bool isWorn = shelf.save();
        EXPECT_TRUE(isWorn || cutsPower);
        disk.failAt(1, Fault::powerCut);
        boxes.reset();
        disk.restart();

        boxes.emplace(FailingDisk::folder);
        // Finishes a joint change that was noted but cut short, before the two boxes are compared.
        boxes->box("wallet").carryOutNote();
        const std::string found = boxes->box("wallet").dump() + boxes->box("shelf").dump();
        // The goods may be new only with the price paid, and worn if the later save answered true.
        // The old wish may come back only if neither save did.
        EXPECT_TRUE(found == R"({"price":5}{"hat":"worn"})" || (!isWorn && found == R"({"price":5}{"hat":"new"})") ||
                    (!isWorn && !isPaid && found == R"({}{"wish":"hat"})")) << found << ", fault " << n;
    }
    EXPECT_GT(takeLogLines("is not saved"), 20);
}

INSTANTIATE_TEST_SUITE_P(Saves, FailingSaves, testing::Values(Fault::error, Fault::full, Fault::powerCut, Fault::tornCut));

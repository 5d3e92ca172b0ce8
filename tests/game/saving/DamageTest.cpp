/*
 * Plays random scenes and checks that damaged record files take nothing with them but what depends
 * on them. Each round plays in a scene, keeps a copy of the data, and opens the scene once more to
 * learn which files it reads and which records each item needs. Some of those files are then
 * damaged and the scene is opened again: items with intact records must be there, and play must go
 * on. At the end of the round the whole copy takes the place of the damaged folder.
 */
#include "tests/support/Damage.h"
#include "engine/scene/FindAll.h"
#include "game/items/ItemDraggable.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/creation/CustomizationController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/photos/CameraController.h"
#include "game/puzzles/painting/Drawing.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "tests/support/Finger.h"
#include "tests/support/Soak.h"
#include "tests/support/WildPlayer.h"

#include <fmt/format.h>

#include <sys/inotify.h>
#include <unistd.h>

#include <array>
#include <cstdio>
#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

using namespace VidorudIvode;
namespace fs = std::filesystem;

namespace {

/// The files below `root` that are read while `run` runs and still exist afterwards.
template <class F>
std::set<fs::path> FilesReadBy(const fs::path& root, F run)
{
    // Without blocking, the read below ends once the queue is empty; otherwise it would wait for
    // further events.
    const int watcher = inotify_init1(IN_NONBLOCK);
    std::map<int, fs::path> folders;
    // A watch covers one folder and not its subfolders, so each folder gets its own. The iterator
    // leaves out `root` itself, so files that lie directly in it are not returned.
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(root))
        if (entry.is_directory())
            folders[inotify_add_watch(watcher, entry.path().c_str(), IN_ACCESS)] = entry;
    run();
    std::set<fs::path> files;
    // Aligned because the bytes are read as inotify_event structures.
    alignas(inotify_event) std::array<char, 4096> events;
    for (ssize_t size; (size = read(watcher, events.data(), events.size())) > 0;)
        for (const char* at = events.data(); at < events.data() + size;) {
            // One read can return several events, each with a name of a different length behind
            // it.
            const auto* event = reinterpret_cast<const inotify_event*>(at);
            // Events without a name concern the folder itself.
            if (event->len > 0 && fs::is_regular_file(folders[event->wd] / event->name))
                files.insert(folders[event->wd] / event->name);
            // `len` counts the name with its padding, so this lands on the next event.
            at += sizeof *event + event->len;
        }
    close(watcher);
    return files;
}

/// Each round plays in a scene, damages some of the files that this scene reads, and opens it again.
class DamageTest : public Soak {
protected:
    // An upper limit: a scene that reads fewer files has them all damaged.
    static constexpr int kFilesPerRound = 20;

    /// Makes what wild play rarely does: a dressed avatar, drawings and photos.
    void MakeKeepsakes()
    {
        Start("AvatarCustomization");
        CustomizationController::Instance()->GetAttachmentsHandler().RandomizeAvatar(false, -1);
        CustomizationController::Instance()->SaveAvatar(false);
        GoTo("ZudUveRavazoMain"); // its security camera takes a photo
        for (const char* room : {"DizerovEzavScienceClassroom", "DizerovEzavArtsClass"}) {
            GoTo(room);
            for (Drawing* drawing : engine::FindAll<Drawing>())
                drawing->StampCircle(drawing->GetTransform().Position().XY(), 1, engine::Color{1, 0, 0, 1});
        }
        // The classroom opened last is still there and must contain a camera.
        Finger(*play).Tap(engine::FindAll<CameraController>().at(0)->GetInParents<ItemDraggable>()->GetObject());
        Frames(60);
    }

    /// Every second one shows the keepsakes, or keeps records of its own kind.
    std::string AnyScene()
    {
        static constexpr std::array special{"DizerovEzavArtsClass",
                                            "DizerovEzavScienceClassroom",
                                            "ZudUveRavazoSecurity",
                                            "AvatarCustomization",
                                            "HomeAreaMain",
                                            "GlimmosGifts",
                                            "MainMap"};
        return random() % 2 == 0 ? AnyOf(special) : AnyOf(WildPlayer::Playgrounds());
    }

    void Open(const std::string& scene)
    {
        Start(scene);
        play->SlowFrames(5);
    }

    /// Returns their names, without extension.
    std::set<std::string> DamageSomeOf(std::set<fs::path> files)
    {
        // Groups by the name of the folder that holds the file, whatever the scene:
        // VerurEvezMain/SavableStaticContainerData/Sofa.data falls under
        // SavableStaticContainerData.
        std::map<fs::path, std::vector<fs::path>> byKind;
        for (const fs::path& file : files)
            byKind[file.parent_path().filename()].push_back(file);
        std::set<std::string> names;
        for (int left = kFilesPerRound; left > 0 && !files.empty();) {
            // An even count draws from all files, an odd one first draws a kind. With 5 kinds, a
            // kind that has one file gets it picked in a fifth of the odd draws.
            const fs::path file = left % 2 == 0 ? AnyOf(files) : AnyOf(AnyOf(byKind).second); // rare kinds get a turn
            // Damaged files stay in byKind and can be drawn again; such a draw does not count. The
            // loop still ends, since each file left in `files` can also be drawn.
            if (files.erase(file) == 0)
                continue;
            fmt::print(stderr, "damaged {}: {}\n", fs::relative(file, folder / at).string(), DamageFile(file, random));
            names.insert(file.stem());
            --left;
        }
        return names;
    }

    /// For each item and avatar in the scene, the names of the records that it depends on.
    static std::map<std::string, std::set<std::string>> RecordsOfItems()
    {
        std::map<std::string, std::set<std::string>> needs;
        for (const SavableItem* item : engine::FindAll<SavableItem>()) {
            // Items that the loader does not find by this id are skipped, because the check after
            // the damage asks the loader for the same id.
            if (!item->HasItemID() || !SavableItemLoader::GetItemByID(item->OriginalID()) ||
                item->GetInParents<AvatarSelectionManager>()) // the bar opens at another page each time
                continue;
            // Creates the entry even if no record is found for the item, in which case it is
            // expected back whatever was damaged.
            std::set<std::string>& names = needs[item->OriginalID()];
            // Climbs from the item itself to the root, since an item may be missing when the
            // record of something that holds it is damaged.
            for (const engine::Object* object = &item->GetObject(); object; object = object->Parent())
                if (const auto* holder = object->Get<SavableStaticItem>()) {
                    // Avatars depend on the list of avatar locations as well, and savable items at
                    // the root on the scene's list of loose items.
                    names.insert(holder->OriginalID());
                    if (PrefabNameExtensions::IsAvatarID(holder->OriginalID()))
                        names.insert("avatar_scene_info");
                    else if (!object->Parent() && object->Get<SavableItem>())
                        names.insert("SceneSavableItemsData");
                }
        }
        return needs;
    }
};

} // namespace

TEST_F(DamageTest, ASceneWithDamagedFilesLoadsTheRestAndPlays)
{
    VisitWhatRestocks();
    MakeKeepsakes();
    for (int round = 0; round < Setting("SOAK_ROUNDS", 2) && !HasFailure(); ++round) {
        const std::string scene = AnyScene();
        fmt::print(stderr, "round {} in {}\n", round + 1, scene);
        Open(scene);
        WildPlayer(*play, random()).PlayFor(200);
        // The game has to end before its folder is copied, so that it saves nothing in between.
        Quit();

        // No file is ever written in place, so hard links are a copy.
        fs::copy(folder / at, folder / "whole", fs::copy_options::recursive | fs::copy_options::create_hard_links);
        std::map<std::string, std::set<std::string>> needs;
        // The scene is opened undamaged here: `needs` then holds what normally loads. The damage
        // comes after this, once the game has quit.
        const std::set<std::string> damaged = DamageSomeOf(FilesReadBy(folder / at, [&] {
            Open(scene);
            needs = RecordsOfItems();
            Quit();
        }));

        Open(scene);
        // Records are compared by name without folder, so a damaged file of the same name
        // elsewhere also excuses an item.
        for (const auto& [id, records] : needs)
            if (std::ranges::none_of(records, [&](const std::string& name) { return damaged.contains(name); }))
                EXPECT_TRUE(SavableItemLoader::GetItemByID(id)) << id << " is missing, although its records are intact";
        WildPlayer(*play, random()).PlayFor(120);
        Open(scene); // with what the game saved of it
        Quit();

        // Deleting these names leaves the contents reachable through the links in `whole`. The
        // rename also clears that name for the copy of the next round.
        fs::remove_all(folder / at);
        fs::rename(folder / "whole", folder / at);
    }
}

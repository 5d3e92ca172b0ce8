/*
 * Puts random built-in avatars on the map. A pool kept for the run is filled at the first draw
 * after a scene change and shrinks as draws remove entries, so bystanders do not get the same
 * entry twice. A bystander hides, waits for the clothes bundle, and then draws, dresses, sizes and
 * poses itself in that order.
 */
#include "game/map/MainMapAvatar.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"
#include "engine/skeleton/Skeleton.h"
#include "game/core/records/DataManager.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/scenes/AssetsBundleWrapper.h"

#include <optional>

using engine::Random;

namespace VidorudIvode {

namespace {

template <class Record>
Record LoadShipped(const char* fileName)
{
    // A load that yields nothing gives a default record, so callers need no failure branch.
    return DataManager::LoadDataFromResources<Record>(fileName, SaveFolders::AVATARS_SLOTS_DATA).value_or(Record());
}

struct BuiltInAvatars : engine::Referable {
    BuiltInAvatars()
    {
        // Resetting differs from emptying: no value means "load at the next draw", while a loaded
        // list without entries means that all are handed out, and it stays so until the scene
        // changes.
        engine::Scenes::OnActiveChanged().Add(this, [this](engine::Scene&) { avatarsHeightData.reset(); });
    }

    std::optional<AvatarsHeightData> avatarsHeightData; // avatars that have not been picked yet
    AvatarsSceneData predefinedAvatarSceneData = LoadShipped<AvatarsSceneData>(AvatarsSceneData::AVATAR_SCENE_INFO);
};
engine::PerRun<BuiltInAvatars> builtIn;

} // namespace

AvatarsHeightData::AvatarHeightData MainMapAvatarsDataManager::GetRandomAvatarID(bool removeFromList)
{
    std::optional<AvatarsHeightData>& heights = builtIn->avatarsHeightData;
    if (!heights) {
        heights = LoadShipped<AvatarsHeightData>(AvatarsHeightData::AVATAR_HEIGHT_DATA);
        // Height entries without matching avatar data are dropped once, at loading, so later draws
        // need not check for them.
        std::erase_if(heights->avatarsHeightData, [](const auto& entry) {
            return !builtIn->predefinedAvatarSceneData.IsAvatarExist(entry.avatarID);
        });
    }
    return heights->GetRandomAvatarID(removeFromList);
}

void MainMapAvatar::Fields(engine::FieldVisitor& f)
{
    f("attachmentsHandler", attachmentsHandler);
    f("skeAnim", skeAnim);
    f("poseAnimations", poseAnimations);
    f.Shown("avatarID", avatarID);
    f.Method("LoadRandomAvatarTest", this, &MainMapAvatar::LoadRandomAvatarTest);
}

std::vector<std::string> MainMapAvatar::FindFaults() const
{
    // Returns at once because the clip check below needs the skeleton's data.
    if (!skeAnim || !skeAnim->Data() || !attachmentsHandler)
        return {"a map avatar needs a skeleton and an attachments handler"};
    std::vector<std::string> faults;
    for (const std::string& clip : poseAnimations)
        if (!skeAnim->Data()->FindClip(clip))
            faults.push_back("there is no pose clip " + clip);
    return faults;
}

engine::Routine MainMapAvatar::LoadOnceClothesAreThere()
{
    // Keeps the undressed figure out of sight during the wait; LoadRandomAvatar decides whether to
    // show it.
    attachmentsHandler->SetVisible(false);
    if (const AssetBundleController* clothes = AssetBundles::AssetsBundleWrapper::Controller(AssetBundleNames::Clothes))
        co_await clothes->WaitUntilLoaded();
    LoadRandomAvatar();
}

void MainMapAvatar::LoadRandomAvatar()
{
    const auto drawn = MainMapAvatarsDataManager::GetRandomAvatarID(true);
    avatarID = drawn.avatarID;
    // Set for both outcomes: if a repeated draw finds the pool empty, the figure shown before is
    // hidden.
    attachmentsHandler->SetVisible(!avatarID.empty());
    if (avatarID.empty())
        return engine::LogWarning("No available avatars to load.");
    attachmentsHandler->LoadAvatar(avatarID);
    SetHeight(drawn.alphaValue);
    PlayRandomAnimation(poseAnimations, TrackName::PoseBody, 1);
}

void MainMapAvatar::LoadRandomAvatarTest()
{
    attachmentsHandler->ResetAvatar(false);
    LoadRandomAvatar();
}

void MainMapAvatar::SetHeight(float storedHeight)
{
    // A stored height of 1.5 becomes 1 here.
    AvatarHeightController::SetHeight(skeAnim.Get(), storedHeight / HEIGHT_MULTIPLIER, nullptr, 0);
}

void MainMapAvatar::PlayRandomAnimation(const std::vector<std::string>& clips, TrackName track, float chance)
{
    // The list is tested first, so Pick does not get an empty one.
    if (!clips.empty() && Random::Fraction() <= chance)
        skeAnim->GetTracks().Play(TrackNameIndexExtensions::Index(track), Random::Pick(clips), true);
}

} // namespace VidorudIvode

#pragma once

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/names/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ClickActionStateChanger;

class MoonlitManorMusicSheetSO final : public engine::Asset {
public:
    engine::Ref<engine::Sprite> sheetSprite;
    SoundSystem::AudioClipName audioClip{};

    void Fields(engine::FieldVisitor& f) override;
};

/// The organ's sheets. The open one's tune plays in step with the room's soundtrack, while both the organ and
/// the room's music are on.
class MoonlitManorMusicBook final : public engine::Component {
public:
    int CurrentSheet() const;
    void StartPlayingMusic();
    void StopPlayingMusic(bool instant);

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    void OnPageChanged(int page, bool playerClicked);
    void OnMusicStateToggled(bool enabled);
    const MoonlitManorMusicSheetSO* FindSheet(int page) const;
    void PlayCurrentSheet();
    void StopTune(float fadeSeconds);

    std::vector<engine::Ref<MoonlitManorMusicSheetSO>> musicSheets;
    engine::Ref<ClickActionStateChanger> sheetStateChanger; // its state is the page
    engine::Ref<engine::SpriteRenderer> sheetSpriteRenderer;

    bool musicActive = false;  // the organ is on
    bool canPlayMusic = false; // the room's music is on
    std::string tuneId;
};

} // namespace VidorudIvode

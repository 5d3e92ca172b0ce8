#pragma once

#include "engine/particles/ParticleSystem.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/names/Forward.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/Forward.h"
#include "game/items/clicks/ClickActionBase.h"

#include <vector>

namespace VidorudIvode {

class ClickActionShake;
class ClickActionStateChanger;

/// One key of the piano.
class SimonSaysKeyClick final : public ClickActionBase {
public:
    engine::Event<int> OnKeyClicked;
    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override { OnKeyClicked(keyIndex); }

private:
    int keyIndex = 0; // its place in the piano's list
};

struct SimonSaysSaveData {
    bool Completed = false;
    void Fields(engine::FieldVisitor& f) { f("<Completed>k__BackingField", Completed); }
};

/// The piano's memory game, and the action of its start button. Each level adds a key to the tune that the
/// player repeats; the seventh opens the safe. Outside a game the keys play freely.
class SimonSaysController final : public ClickActionBase, public SavableComponent<SimonSaysSaveData> {
public:
    SimonSaysSaveData State() const override;
    void Restore(const SimonSaysSaveData& record) override;
    ComponentState IsModified() const override;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    struct SimonSaysKeyData {
        engine::Ref<engine::SpriteRenderer> KeyRenderer; // shown while the key is lit
        engine::Ref<SimonSaysKeyClick> KeyClick;
        SoundSystem::AudioClipName Note{};
        void Fields(engine::FieldVisitor& f);
    };

    void ApplyCompletedState();
    void SetupSafe(bool canOpen);
    void HighlightProgress(int level);

    engine::Routine BeginLevel();
    engine::Routine PlaySequence();
    void OnKeyClicked(int key);
    engine::Routine CheckPress(int key);
    engine::Routine Fail();
    void CompleteGame();
    engine::Routine Celebrate();
    void ReturnToIdle();

    engine::Routine FlashKey(int key, float seconds);
    engine::Routine ShowKeyBriefly(int key);
    void SetAllKeysLit(bool lit);
    int KeyCount() const { return static_cast<int>(simonSaysKeys.size()); }

    engine::Ref<engine::SpriteRenderer> progressBarSpriteRenderer; // one notch wide
    engine::Ref<engine::SpriteRenderer> startButtonSpriteRenderer;
    engine::Ref<engine::SpriteRenderer> completeRenderer;
    std::vector<SimonSaysKeyData> simonSaysKeys;
    engine::Ref<ClickHandler> wallSafeClickHandler;
    engine::Ref<ClickActionStateChanger> wallSafeStateChanger;
    engine::Ref<ClickActionShake> doorClickShakeEffect;
    engine::Ref<engine::SpriteRenderer> bgKeysRenderer;
    engine::Color regularKeyColor = engine::kWhite;
    engine::Color nonClickedKeyColor;
    engine::Ref<engine::ParticleSystem> revealParticles;
    SoundSystem::AudioClipName failAudio{};
    SoundSystem::AudioClipName startAudio{};
    bool debug = false; // every level adds key 0

    std::vector<int> sequence;
    std::vector<int> keyFlashingIndexList; // keys lit by presses, oldest first
    int currentLevel = 0;
    int playerIndex = 0;
    int clicksMadeThisRound = 0;
    bool gameInProgress = false;
    bool isPlayingSequence = false; // also during the fail flashes and the celebration
    bool completed = false;
    bool didPlayCelebration = false;
    bool isModified = false;
    bool loaded = false;
};

} // namespace VidorudIvode

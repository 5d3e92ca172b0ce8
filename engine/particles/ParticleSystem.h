#pragma once

#include "engine/particles/ParticleSettings.h"
#include "engine/render/Renderer.h"
#include "engine/render/Sprite.h"
#include "engine/time/Curve.h"

#include <span>
#include <vector>

namespace engine {

/// Each particle shows one random sprite, or all sprites in sequence over its life.
ENGINE_ENUM(ParticlePictures, OneAtRandom = 0, InTurn = 1)

/// What happens to the object once this system and its child systems have no particles left.
ENGINE_ENUM(ParticlesOver, Stay = 0, SwitchOff = 1, Destroy = 2)

/// Particle emitter and renderer for sparks, steam, confetti and the like.
class ParticleSystem final : public Renderer {
public:
    struct Particle {
        Vec2 position;
        Vec2 velocity;
        float size;
        float rotation;
        float spin; // degrees per second
        float age;
        float lifetime;
        int picture;
        Color color;

        float Remaining() const { return lifetime - age; }
    };

    void Fields(FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;
    void Update() override;

    // These four also apply to the systems on child objects.
    void Play();
    void Stop(); // stops emitting; live particles finish normally
    void Clear();
    void StopAndClear();
    /// False right after Stop, or once a non-looping system has finished.
    bool IsPlaying() const { return playing; }

    std::span<const Particle> Particles() const { return particles; }
    /// Number of particles that have expired so far.
    int Ended() const { return ended; }
    void SetWhenOver(ParticlesOver what) { whenOver = what; }

    float Duration() const { return duration; }
    void SetDuration(float seconds) { duration = seconds; }
    float RateMultiplier() const { return rateMultiplier; }
    const EmitterShape& Shape() const { return shape; }
    void SetShapeScale(Vec3 scale) { shape.scale = scale; }
    /// Resizes the emitter and scales the emission to keep the density it has at the reference size.
    void FitTo(Vec2 size, Vec2 reference);

    const StartColor& GetStartColor() const { return startColor; }
    void SetStartColor(StartColor color) { startColor = std::move(color); }
    void SetStartColor(Color color) { startColor = {.first = color}; }
    NumberRange StartSize() const { return size; }
    void SetStartSize(NumberRange newSize) { size = newSize; }
    /// Particles emitted downwards live until they have fallen this far.
    void SetFall(float distance);
    void SetPictures(std::vector<Ref<Sprite>> newPictures, ParticlePictures choice = ParticlePictures::OneAtRandom);

    Rect LocalBounds() const override;
    void Draw(Painter& painter) const override;
    bool HidesWhatIsBehind() const override { return false; }

private:
    void Begin();
    void Advance(float seconds);
    void Move(float seconds);
    void EmitDuring(float seconds);
    void Emit(int count);
    bool IsAlive() const { return emitting || !particles.empty(); }
    const Sprite* PictureOf(const Particle& particle) const;

    std::vector<Ref<Sprite>> pictures;
    ParticlePictures pictureChoice = ParticlePictures::OneAtRandom;
    float duration = 5;
    bool loops = true;
    bool playsAtOnce = true;
    bool inWorld = false; // simulate in world space: particles do not follow the object
    ParticlesOver whenOver = ParticlesOver::Stay;
    int mostParticles = 500;

    float rate = 10; // particles per second
    float rateMultiplier = 1;
    std::vector<ParticleBurst> bursts;
    EmitterShape shape;

    NumberRange lifetime{1, 1};
    NumberRange speed{1, 1};
    NumberRange size{0.3f, 0.3f};
    NumberRange rotation;
    NumberRange spin;
    StartColor startColor;
    float gravity = 0; // downwards, in units per second squared
    float drag = 0;    // exponential speed decay per second
    Curve sizeOverLife;
    Gradient colorOverLife;

    std::vector<Particle> particles;
    bool playing = false;
    bool emitting = false;
    float clock = 0; // seconds into the current loop
    int ended = 0;
    float owed = 0; // fractional particle carried over to the next step
};

} // namespace engine

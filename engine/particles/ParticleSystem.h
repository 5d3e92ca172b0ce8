#pragma once

#include "engine/particles/ParticleSettings.h"
#include "engine/render/Renderer.h"
#include "engine/render/Sprite.h"
#include "engine/time/Curve.h"

#include <span>
#include <vector>

namespace engine {

/// Each particle shows one of the pictures, or all of them one after the other.
ENGINE_ENUM(ParticlePictures, OneAtRandom = 0, InTurn = 1)

/// What becomes of the object when the last particle is gone, also of the systems below it.
ENGINE_ENUM(ParticlesOver, Stay = 0, SwitchOff = 1, Destroy = 2)

/// Sparks, steam, confetti: many small pictures that fly, turn and fade.
class ParticleSystem final : public Renderer {
public:
    struct Particle {
        Vec2 position;
        Vec2 velocity;
        float size;
        float rotation;
        float spin; // degrees a second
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

    // All four include the systems of its children.
    void Play();
    void Stop(); // no more new ones; those that live end as they would
    void Clear();
    void StopAndClear();
    /// False from the moment of a stop; and once all is over, if it does not loop.
    bool IsPlaying() const { return playing; }

    std::span<const Particle> Particles() const { return particles; }
    int MostParticles() const { return mostParticles; }
    /// How many have come to the end of their life so far.
    int Ended() const { return ended; }
    void SetWhenOver(ParticlesOver what) { whenOver = what; }

    float Duration() const { return duration; }
    void SetDuration(float seconds) { duration = seconds; }
    float RateMultiplier() const { return rateMultiplier; }
    void SetRateMultiplier(float factor) { rateMultiplier = factor; }
    const EmitterShape& Shape() const { return shape; }
    void SetShapeScale(Vec3 scale) { shape.scale = scale; }
    /// Covers a thing of that size as densely as it covers one of the reference size.
    void FitTo(Vec2 size, Vec2 reference);

    const StartColor& GetStartColor() const { return startColor; }
    void SetStartColor(StartColor color) { startColor = std::move(color); }
    void SetStartColor(Color color) { startColor = {.first = color}; }
    NumberRange StartSize() const { return size; }
    void SetStartSize(NumberRange newSize) { size = newSize; }
    void SetPictures(std::vector<Ref<Sprite>> newPictures, ParticlePictures choice = ParticlePictures::OneAtRandom);

    Rect LocalBounds() const override;
    void Draw(Painter& painter) const override;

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
    bool prewarmed = false;
    bool inWorld = false; // they stay behind when the object moves
    ParticlesOver whenOver = ParticlesOver::Stay;
    int mostParticles = 500;

    float rate = 10; // a second
    float rateMultiplier = 1;
    std::vector<ParticleBurst> bursts;
    EmitterShape shape;

    NumberRange lifetime{1, 1};
    NumberRange speed{1, 1};
    NumberRange size{0.3f, 0.3f};
    NumberRange rotation;
    NumberRange spin;
    StartColor startColor;
    float gravity = 0; // downwards, in units a second each second
    float drag = 0;    // the part of its speed that a particle loses, a second
    Curve sizeOverLife;
    Gradient colorOverLife;

    std::vector<Particle> particles;
    bool playing = false;
    bool emitting = false;
    float clock = 0; // in the present loop
    int ended = 0;
    float owed = 0; // the part of a particle that the rate has not yet made up
};

} // namespace engine

/*
 * Simulates and draws the particles of one emitter. Each Update moves the live particles, emits
 * new ones for the time that passed, and handles the end once nothing is emitting or alive.
 * Positions are kept in the object's space, or in world space if `inWorld` is set, and Emit, Move,
 * LocalBounds and Draw must agree on which. `playing` is what callers see, while `emitting` and
 * the remaining particles decide when the system is over.
 */
#include "engine/particles/ParticleSystem.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Painter.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {

namespace {

// A loop length of zero would make every step in Advance zero long, and a looping system would
// never leave that function.
constexpr float kShortestLoop = 0.01f;

} // namespace

void ParticleSystem::Fields(FieldVisitor& f)
{
    Renderer::Fields(f);
    f("pictures", pictures);
    f("pictureChoice", pictureChoice);
    f("duration", duration);
    f("loops", loops);
    f("playsAtOnce", playsAtOnce);
    f("inWorld", inWorld);
    f("whenOver", whenOver);
    f("mostParticles", mostParticles);
    f("rate", rate);
    f("rateMultiplier", rateMultiplier);
    f("bursts", bursts);
    f("shape", shape);
    f("lifetime", lifetime);
    f("speed", speed);
    f("size", size);
    f("rotation", rotation);
    f("spin", spin);
    f("startColor", startColor);
    f("gravity", gravity);
    f("drag", drag);
    f("sizeOverLife", sizeOverLife);
    f("colorOverLife", colorOverLife);
    f.Getter("IsPlaying", this, &ParticleSystem::IsPlaying);
    f.Method("Play", this, &ParticleSystem::Play);
    f.Method("Stop", this, &ParticleSystem::Stop);
}

void ParticleSystem::SwitchedOn()
{
    Renderer::SwitchedOn();
    SetFrames(false);
    // `playing` may already be set here, because Play marks systems that are still off.
    if (playsAtOnce || playing)
        Begin();
}

void ParticleSystem::SwitchedOff()
{
    Renderer::SwitchedOff();
    playing = emitting = false;
    particles.clear();
}

void ParticleSystem::Play()
{
    for (ParticleSystem* system : GetAllInChildren<ParticleSystem>())
        if (!system->IsOn())
            system->playing = true; // starts when switched on; its scene may still be activating
        else if (!system->playing)
            system->Begin();
}

void ParticleSystem::Stop()
{
    // Frames stay on, so Update still moves the remaining particles and carries out `whenOver`
    // after the last one.
    for (ParticleSystem* system : GetAllInChildren<ParticleSystem>())
        system->playing = system->emitting = false;
}

void ParticleSystem::Clear()
{
    for (ParticleSystem* system : GetAllInChildren<ParticleSystem>()) {
        system->particles.clear();
        system->Redraw();
    }
}

void ParticleSystem::StopAndClear()
{
    Stop();
    Clear();
}

void ParticleSystem::Begin()
{
    playing = emitting = true;
    clock = owed = 0;
    SetFrames(true);
}

void ParticleSystem::Update()
{
    Advance(Time::Delta());
    Redraw();
    if (IsAlive())
        return;
    playing = false;
    // Returning before SetFrames(false) repeats this check each frame until the children are done
    // too. IsPlaying is false meanwhile.
    if (whenOver != ParticlesOver::Stay &&
        std::ranges::any_of(GetAllInChildren<ParticleSystem>(), &ParticleSystem::IsAlive))
        return; // wait for the child systems
    SetFrames(false);
    if (whenOver == ParticlesOver::SwitchOff)
        GetObject().SetActive(false);
    else if (whenOver == ParticlesOver::Destroy)
        Destroy(GetObject());
}

void ParticleSystem::Advance(float seconds)
{
    // Existing particles move before new ones are emitted, so a new particle is first drawn at its
    // start with age 0.
    Move(seconds);
    const float length = std::max(duration, kShortestLoop);
    while (emitting && seconds > 0) {
        // Steps are cut at the end of the loop, so that bursts of the next loop are not missed.
        // With a length of 5 and the clock at 4.9, 0.3 seconds become a step of 0.1 and one of
        // 0.2.
        const float step = std::min(seconds, length - clock);
        EmitDuring(step);
        seconds -= step;
        if (clock >= length) {
            clock = 0;
            // Without looping, the rest of the time is dropped and nothing more is emitted.
            emitting = loops;
        }
    }
}

void ParticleSystem::Move(float seconds)
{
    // Gravity grows with the object's scale in both modes. In world space the scale is multiplied
    // in here; in local space `down` has length 1 and Draw applies the scale later.
    const Affine& world = GetTransform().World();
    const Vec2 down =
        inWorld ? Vec2{0, -std::abs(world.Scale().x)} : world.Inverse().Direction(Vec3{0, -1}).XY().Normalized();
    const Vec2 fall = down * gravity;
    // Exponential decay slows the same at any frame rate: two half steps multiply to the factor of
    // one whole step.
    const float slowed = std::exp(-drag * seconds);
    for (Particle& particle : particles) {
        particle.velocity = (particle.velocity + fall * seconds) * slowed;
        particle.position += particle.velocity * seconds;
        particle.rotation += particle.spin * seconds;
        particle.age += seconds;
    }
    ended +=
        static_cast<int>(std::erase_if(particles, [](const Particle& particle) { return particle.Remaining() <= 0; }));
}

void ParticleSystem::EmitDuring(float seconds)
{
    const float until = clock + seconds;
    // The window includes its start but not its end, so a burst on the border of two steps fires
    // once. One set beyond the loop's length never fires.
    for (const ParticleBurst& burst : bursts)
        if (burst.time >= clock && burst.time < until)
            Emit(Random::Whole(burst.min, burst.max + 1));
    clock = until;
    // Fractions carry over: at 10 per second and steps of 0.016, `owed` grows by 0.16, and the
    // seventh step reaches 1.12, emits one and keeps 0.12. The cap limits what a long frame can
    // ask for.
    owed = std::min(static_cast<float>(mostParticles), owed + rate * rateMultiplier * seconds);
    const float due = std::floor(owed);
    owed -= due;
    Emit(static_cast<int>(due));
}

void ParticleSystem::Emit(int count)
{
    const Affine& world = GetTransform().World();
    const float scale = inWorld ? std::abs(world.Scale().x) : 1;
    // Particles beyond `mostParticles` are dropped, not owed for later.
    for (; count > 0 && std::ssize(particles) < mostParticles; --count) {
        const EmitterShape::Start start = shape.Pick();
        Particle particle{.position = start.position, .velocity = start.direction * speed.Pick()};
        // World particles are converted once, at birth, so later movement of the object leaves
        // them where they are.
        if (inWorld) {
            particle.position = world.Point(particle.position);
            particle.velocity = world.Direction(Vec3{particle.velocity}).XY();
        }
        particle.size = size.Pick() * scale;
        particle.rotation = rotation.Pick();
        particle.spin = spin.Pick();
        particle.lifetime = lifetime.Pick();
        particle.picture = pictures.empty() ? 0 : Random::Whole(0, static_cast<int>(pictures.size()));
        particle.color = startColor.Pick();
        particles.push_back(particle);
    }
}

// Solves distance = start * t + gravity * t² / 2 for t; from rest with gravity 10, a fall of 20
// takes 2 seconds. The fastest start gives the shortest life. Speed and gravity must be set
// before, and without gravity the speeds must be above zero. Drag is not counted.
void ParticleSystem::SetFall(float distance)
{
    const auto seconds = [&](float start) {
        return gravity > 0 ? (std::sqrt(start * start + 2 * gravity * distance) - start) / gravity : distance / start;
    };
    lifetime = {seconds(speed.max), seconds(speed.min)};
}

void ParticleSystem::FitTo(Vec2 newSize, Vec2 reference)
{
    // The ratio of areas: 4 by 3 against 2 by 2 triples the emission. It multiplies the present
    // rate and bursts, so `reference` must be the size they are right for.
    const float wanted = newSize.x * newSize.y / (reference.x * reference.y);
    // A reference without area gives no finite ratio, and emission drops to nothing.
    const float factor = std::isfinite(wanted) ? wanted : 0;
    const auto scaled = [&](int count) {
        // Rounds down, so 3 at half the area becomes 1. Capping before the cast keeps huge factors
        // within int.
        return static_cast<int>(std::min(static_cast<float>(count) * factor, static_cast<float>(mostParticles)));
    };
    rateMultiplier *= factor;
    for (ParticleBurst& burst : bursts) {
        burst.min = scaled(burst.min);
        burst.max = scaled(burst.max);
    }
    shape.scale = {newSize, 1};
}

void ParticleSystem::SetPictures(std::vector<Ref<Sprite>> newPictures, ParticlePictures choice)
{
    pictures = std::move(newPictures);
    pictureChoice = choice;
    Redraw();
}

const Sprite* ParticleSystem::PictureOf(const Particle& particle) const
{
    if (pictures.empty())
        return nullptr;
    const int last = static_cast<int>(pictures.size()) - 1;
    const float life = particle.age / particle.lifetime;
    // With four pictures, half a life gives index 2. The clamp below catches a full life, which
    // gives 4, and picks made before SetPictures brought a shorter list.
    const int index = pictureChoice == ParticlePictures::InTurn ? static_cast<int>(life * static_cast<float>(last + 1))
                                                                : particle.picture;
    return pictures[static_cast<size_t>(std::clamp(index, 0, last))].Get();
}

Rect ParticleSystem::LocalBounds() const
{
    Rect bounds = Rect::Empty();
    // A turned square reaches 1.414 times its side across, so 1.5 covers a picture at any
    // rotation.
    for (const Particle& particle : particles)
        bounds.Include(Rect::At(particle.position, Vec2{1, 1} * (particle.size * 1.5f)));
    if (!inWorld || bounds.IsEmpty())
        return bounds;
    const Affine toLocal = GetTransform().World().Inverse();
    Rect local = Rect::Empty();
    // All four corners are needed, since a turned object can make any of them the outermost.
    for (const Vec2 corner :
         {bounds.min, Vec2{bounds.max.x, bounds.min.y}, bounds.max, Vec2{bounds.min.x, bounds.max.y}})
        local.Include(toLocal.Point(corner));
    return local;
}

void ParticleSystem::Draw(Painter& painter) const
{
    // World particles are already in world coordinates, so they get the identity.
    const Affine place = inWorld ? Affine{} : GetTransform().World();
    const Color light = LitColor();
    for (const Particle& particle : particles) {
        const Sprite* picture = PictureOf(particle);
        if (!picture)
            continue;
        const float life = particle.age / particle.lifetime;
        const float scale = sizeOverLife.IsEmpty() ? 1 : sizeOverLife.At(life);
        const uint32_t color = (particle.color * colorOverLife.At(life) * light).Packed();
        const float longest = std::max(picture->Size().x, picture->Size().y);
        // The longer side becomes the particle's size and the proportions stay: a 200 by 100
        // picture at size 1 has half sides of 0.5 and 0.25.
        const Vec2 half = picture->Size() * (0.5f * particle.size * scale / longest);
        const float s = std::sin(particle.rotation * kRadians), c = std::cos(particle.rotation * kRadians);
        const Vec2 right{half.x * c, half.x * s}, up{-half.y * s, half.y * c};
        const Vec2 at = particle.position;
        painter.Quad(picture->GetTexture(), {{place.Point(at - right - up), {0, 0}, color},
                                             {place.Point(at + right - up), {1, 0}, color},
                                             {place.Point(at + right + up), {1, 1}, color},
                                             {place.Point(at - right + up), {0, 1}, color}});
    }
}

} // namespace engine

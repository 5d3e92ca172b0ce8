#pragma once

namespace VidorudIvode {

/// An action that owns particles.
class IParticlePlayable {
public:
    virtual void PlayParticles() = 0;
    virtual void StopParticles() = 0;

protected:
    ~IParticlePlayable() = default;
};

} // namespace VidorudIvode

/*
 * Builds the lighting around a test: parameter assets are linked into a container, the container
 * into a lights manager, and one frame then runs before the test body. Private fields are written
 * by name while their object is inactive, and the object is activated last.
 */
#pragma once

#include "engine/physics/CircleCollider.h"
#include "game/lights/LightSource.h"
#include "game/lights/LightsManager.h"
#include "tests/support/Stage.h"

/// A Stage with lighting: ambient 0.9 by day and 0.3 by night, a black tint, and a lamp multiplier of 0.2.
class Room : public Stage {
protected:
    Room()
    {
        EXPECT_TRUE(engine::FromJson(R"({"sceneSpecific": false, "sourceLightMultiplier": 0.2})", params));
        Field<engine::Ref<LightsSystem::AreaLightParamsSO>>(container, "defaultAreaLightParams") = params;
        engine::Object& object = engine::NewObject("Lights");
        object.SetActive(false);
        // Added while the object is inactive, so the manager first becomes active with its
        // container in place.
        auto& made = object.Add<LightsSystem::LightsManager>();
        Field<engine::Ref<LightsSystem::AreaLightParamsContainerSO>>(made, "areaLightParamsContainer") = container;
        object.SetActive(true);
        lights = &made;
        Frames(1);
    }

    /// A lamp of strength 0.5 with linear falloff to its radius.
    LightsSystem::LightSource& Lamp(Vec2 at, float radius = 4)
    {
        engine::Object& object = engine::NewObject("Lamp");
        object.SetActive(false);
        object.GetTransform().SetPosition(at);
        object.Add<engine::CircleCollider>().SetTrigger(true);
        auto& lamp = object.Add<LightsSystem::LightSource>();
        Field<engine::Ref<LightsSystem::LightSourceStrengthSO>>(lamp, "strengthSO") = strength;
        Field<engine::Ref<LightsSystem::LightSourceFalloffSO>>(lamp, "falloffSO") = falloff;
        Field<float>(lamp, "radius") = radius;
        // The fields above are written directly, past any setter, so validation has to follow them
        // and precede activation.
        lamp.Validate();
        object.SetActive(true);
        return lamp;
    }

    LightsSystem::AreaLightParamsSO params;
    LightsSystem::AreaLightParamsContainerSO container;
    // Each lamp made by Lamp is given this strength and the falloff below.
    LightsSystem::LightSourceStrengthSO strength;
    LightsSystem::LightSourceFalloffSO falloff;
    LightsSystem::LightsManager* lights = nullptr;
};

#include "game/people/clothes/DressingBox.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/skeleton/Skeleton.h"

#include <cmath>

using engine::Affine2;
using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float kUpright = 15; // degrees; gestures and dances lean less, the seat at the salon's basin more
constexpr float kStep = 0.1f;  // units and degrees: breathing moves no colliders

} // namespace

void DressingBox::Fields(engine::FieldVisitor& f) { f("skeleton", skeleton); }

void DressingBox::LateUpdate()
{
    const Affine2 avatar = Affine2::Of(GetObject().Parent()->GetTransform().World());
    const auto placeOf = [&](const char* bone) {
        return avatar.PointInside(skeleton->BonePosition(skeleton->Data()->FindBone(bone)).XY());
    };
    const Vec2 spine = placeOf("eyes") - placeOf("hips");
    float lean = Affine2{.yAxis = spine}.Angle();
    Vec2 place;
    if (std::abs(lean) > kUpright) // its middle is at the neck
        place = placeOf("head") - Affine2::From({}, lean, {1, 1}).Point(Get<engine::BoxCollider>()->Offset());
    else
        lean = 0;

    engine::Transform& own = GetTransform();
    const engine::Vec3 position{place, own.LocalPosition().z}, angles{0, 0, lean};
    if ((position - own.LocalPosition()).Length() > kStep || std::abs(lean - own.LocalAngles().z) > kStep)
        own.SetLocal(position, angles, own.LocalScale());
}

} // namespace VidorudIvode

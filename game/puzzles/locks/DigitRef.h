#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"

#include <vector>

namespace engine {
class FieldVisitor;
class Sprite;
class UiImage;
class UiText;
} // namespace engine

namespace VidorudIvode {

class PressRelay;

/// The pictures on a wheel, by its value.
class LockSymbolSetSO final : public engine::Asset {
public:
    int Count() const { return static_cast<int>(symbols.size()); }
    engine::Sprite* GetSymbolAtDigit(int digit) const { return symbols[static_cast<size_t>(digit)].Get(); }

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<engine::Sprite>> symbols;
};

/// One wheel of a lock panel, with its two arrows.
class DigitRef {
public:
    virtual int HighestDigit() const = 0;
    int GetDigit() const { return digit; }
    /// From 0 to HighestDigit.
    void SetSpecificDigit(int value);
    /// Wraps around, and shows the arrow of that direction pressed.
    void UpdateDigit(int change);

    void Fields(engine::FieldVisitor& f);

    engine::Ref<engine::UiImage> increaseArrow;
    engine::Ref<engine::UiImage> decreaseArrow;
    engine::Ref<PressRelay> increaseArrowEvent;
    engine::Ref<PressRelay> decreaseArrowEvent;

protected:
    ~DigitRef() = default;
    virtual void ShowDigit() const = 0;

private:
    engine::Ref<engine::Sprite> pressedImage;
    int digit = 0;
};

class NumericDigitRef final : public DigitRef {
public:
    int HighestDigit() const override { return 9; }

    void Fields(engine::FieldVisitor& f);

private:
    void ShowDigit() const override;

    engine::Ref<engine::UiText> digitText;
};

class SymbolDigitRef final : public DigitRef {
public:
    int HighestDigit() const override { return symbolSet->Count() - 1; }

    void Fields(engine::FieldVisitor& f);

private:
    void ShowDigit() const override;

    engine::Ref<engine::UiImage> symbolRenderer;
    engine::Ref<LockSymbolSetSO> symbolSet;
};

} // namespace VidorudIvode

/*
 * Numbers the avatar animations and offers stateless tests that sort them into groups. Blocks
 * start at round values, such as 100 for emotions, 1000 for items and 9000 for crafts, and a
 * member without a value takes the previous one plus one. FootballThrow and VolleyBallSetting
 * share 1170, and FoodTruckIdle and SittingCrossLegged share 1216, so a stored number cannot tell
 * the two of a pair apart. Some tests compare with the first and last member of a group, so an
 * animation appended after its block must be added to the matching test by hand.
 */
#pragma once

#include "engine/reflection/Enum.h"

namespace VidorudIvode {

/// Identifies an avatar animation. Saved records hold the values: append, never insert.
ENGINE_ENUM(
    AnimationName,
    // Idle and social
    None = 0, Drag, Social01, Social02, Social03, Social04, Idle2, Idle, Social01Body, Social02Body, Social03Body,
    Social04Body, Social05, Social05Body, Social06, Social06Body,
    // Emotions
    EmotionCold = 100, EmotionHot, EmotionAmazed, EmotionAngel, EmotionAngry, EmotionBoring, EmotionConfused,
    EmotionCrying, EmotionDisgusting, EmotionDizzy, EmotionDrooling, EmotionEmbarrassed, EmotionEvil, EmotionExcited,
    EmotionGiggle, EmotionHappy, EmotionLaugh, EmotionLove, EmotionNervous, EmotionPuppy, EmotionShy, EmotionSick,
    EmotionSleepy, EmotionSmug, EmotionTerrified, EmotionUpset, EmotionWhistling, EmotionYikes, EmotionApproving,
    EmotionDisapproving, EmotionSleeping, EmotionEmotional, EmotionImpatient, EmotionTeasing, EmotionUpsetBody,
    EmotionShyBody, EmotionTerrifiedBody, EmotionTeasingBody, EmotionImpatientBody, EmotionEmbarrassedBody,
    EmotionEmotionalBody, EmotionLaughing,
    // Lower-body poses
    PoseSit = 200, PoseSplit, Kneel, SitPlayful, SitRelaxed, SitStiff, SitShampoo, SwingOnSpringRideLower,
    SwingOnSpringRideUpper, SittingCrossLeggedLower,
    // Upper-body poses
    PoseClap = 300, PoseHandOnHip, PoseWave, CrossedArms, FistBump, Flexing, HandsUp, Peace, PointingFinger, Praying,
    Shrug, Shushing, ThumbsDown, ThumbsUp, PoseSalute, PoseRaiseHand, HandsInPockets, SittingCrossLeggedUpper,
    // Full-body poses
    PoseCheering = 400, PoseLaying, Celebrating, Dance01, Dance02, Dance03, CheerleadingDance, WarmingUp, Jump,
    DanceMiku, PoseLayingInBed, PoseStandingInBed,
    // Items and activities
    ItemDrinking = 1000, ItemDrinkingEmpty, ItemDrinkingSipping, ItemTowel, ItemSmellingBad, ItemSmellingGood,
    ItemBroomMopping, ItemBroomSword, ItemBrushingTeeth, ItemBubbleGumBlue, ItemBubbleGumPink, ItemCheckoutConveyor,
    ItemDough, ItemEatingBig, ItemEatingSmall, ItemExtinguisher, ItemLathering, ItemPouring, ItemScrubbing, ItemShake,
    ItemShampooing, ItemShoppingCart, ItemShowing, ItemSoap, ItemTyping, PetHold, ItemDrinkBig, ItemToothpaste,
    PetPetting, ItemBubbleGumRed, ItemBubbleGumYellow, ItemBubbleGumBlueFull, ItemBubbleGumPinkFull,
    ItemBubbleGumYellowFull, ItemBubbleGumRedFull, ItemPhoneSelfie, EyeLenses, EyeLensesUnpack, FaceSticker,
    FaceStickerUnpack, FlatIronSelf, HairBrushOther, HairCurlerOther, HairCurlerSelf, HairDryerOther, HairDryerSelf,
    MakeUpSponge, Mascara, WashingHair, HairClipperBeard, HairClipperOther, HairClipperSelf, MakeupBrush, ScissorsOther,
    ScissorsSelf, ShavingCream, SprayingWater, FlatIronOther, LongSword, LongSwordHandle, PetPettingGround,
    DrawingOnEyebrows, HairBrushSelf, Lipstick, MakeupBrushPalette, PerfumeSprayOther, PerfumeSpraySelf, RemovingMakeUp,
    TestSpraySmellBad, TestSpraySmellGood, ItemPhoneTalking, ItemReadingPaper, ItemPouringBig, ItemEatUnpack,
    ItemBigHold, ItemFoodReach, ItemEatingBigFull, ItemDrinkingBigFull, ItemDrinkingFull, ItemEatingSmallFull,
    ShoppingCartHard, SittingDriving, ForkliftStand, ItemThrow, ItemDrop, BoomBox, BroomDance, BroomHorse, CandleBlow,
    CleaningBrush, CreamSprayingMouth, DeskMirror, EatingWithCutlery, ExtinguisherEmpty, FryingPan, HandheldGameConsole,
    Juggling, LaptopHoldType, LiftingWeights, OuijaBoard, RollingPin, Screwdriver, ShavingBrush, Showering,
    SingingMedium, SlicingTap, SoccerBall, Sponge, TrophyDisplay, TypingAngry, ToiletPlunger, GivingFlowers,
    PlayingWithToy, WavingFlag, Calc, Compass, Magic8Ball, MagicWand, MagnifyingGlass, Microscope, PillowFight,
    PlasmaBall, PouringFlask, Writing, Stopwatch, UsingFilmClapper, PlayingPurpleGuitar, PlayingDrums,
    PlayingBlackGuitar, PlayingHarp, PlayingViolin, PlayingTriangle, PlayingUkulele, PlayingMaracas, PlayingFlute,
    PlayingSaxophone, PlayingTrumpet, Shield, HandHeldFan, PlayingElectricKeyboard, PlayingBongos,
    SingingMicrophoneStand, PlayingAcousticGuitar, Brushing, Binoculars, BoardSponge, Inspecting, PouringEyeDropper,
    Ruler, Thermometer, PouringFlipped, CreamSprayingMouthFlipped, UsingTablet, SoccerBallKick, BasketballDribble,
    BasketballShoot, VolleyballHit, YogaMat1, SkippingRopeRed, ToyGun, KettleBell, Frisbee, TennisRacket, Megaphone,
    Whistle, AerobicStep, GymBall, BaseballBat, TossingBallUp, Dunk, FootballThrow = 1170, VolleyBallSetting = 1170,
    YogaMat2, YogaMat3, YogaMat4, YogaMat5, HulaHoop, SkippingPink, SkippingBlue, SkippingBlack, Purifier, BubbleGun,
    WalkieTalkie, MemeCatToy, FlipPhone, PressingPanicButton, TurnOnOffLamp, PuttingOnHeadPiece, PuttingOnEarrings,
    PuttingOnUpperBodyClothing, PuttingOnLowerBodyClothing, PuttingOnFootwear, PuttingOnFaceAccessories,
    PuttingOnHandAccessories, PuttingOnNeckAccessories, PuttingOnFullBodyClothing, UsingKatana, PlayingKeytar,
    OpenJewelryBox, OpenJewelryBoxSurprised, PoppingBalloon, TakingOffHeadPieces, TakingOffFaceAccessories,
    TakingOffFootwear, TakingOffNeckAccessories, TakingOffEarrings, TakingOffHandAccessories, BalloonMachine,
    HoldingBalloonKite, FlyingAKite, BlowingUpBalloon, SwingOnSpringRide, SwingingOnSwing, JumpingOnTrampoline,
    SlidingDownTheSlide, KissingPrinceFrog, FoodTruckWork, FoodTruckIdle = 1216, SittingCrossLegged = 1216,
    ThrowingFlowerPetal, DefaultUnpack, HoldingFlowerBouquet, SpawningFromBigContainer, UsingBengalStick,
    ShootingConfettiStick, TakingItemOutOfEmptyContainer, TakingItemOutOfBigEmptyContainer, GuitarHold, TryingOnClothes,
    PuttingOnAFaceMaskUnpack, PuttingOnAFaceMask, PuttingOnFacialCream, PuttingOnFacialCreamUnpack,
    PuttingOnMoisturizer, PuttingOnCleanser, TextingOnThePhone, VloggingWithThePhone, BathingInTub, SkateboardIdle,
    WavingGlowStick, Dj, SkateboardSkating, SkateboardKickflip, SkateboardOllie, SkateboardSlidingOnRail,
    SkateboardJumpingOnRail, SkateboardAerialTrick, SkateboardNoseStall, SteppingOnSkateboard, SkateboardGoingDownRamp,
    SkateboardRampEdgeIdle, StartSkatingSequence, RollerbladesSkating, RollerbladesGoingDownRamp,
    RollerbladesSlidingOnRail, RollerbladesJumpingOnRail, RollerbladesAerialTrick, RollerbladesRamEdge,
    RollerbladesStartSequence, RollerbladesRampEdgeIdle, SkateboardSkatingKick, RollerbladesAerialTrickRamp,
    RollerbladesSkatingKick, SkateboardOllieRamp, HoldingStretchers, UsingJadeRoller, UsingDefibrillators,
    PlayingWithPetToy, CheckingIVBag, UsingFlashlight, UsingFlashlightFace, SteeringMedicopter, ApplyingPainMedicine,
    UsingBubbleFan, UsingWindmill, PickingAtSomethingWithTweezers, ConsumingMedicinePills, DrinkingLiquidMedicine,
    CheckingSyringe, HoldingOntoAmbulanceSteeringWheel, ItemEatingSmallFullGlowOnEnd,
    // Crafts and special moves
    ClayBat = 9000, ClayCirby, ClayCat, ClayDog, ClayOctopus, CutoutFigure, CutoutSnowflake, CutoutFlower, CutoutStar,
    OrigamiButterfly, OrigamiCrane, OrigamiDragon, OrigamiFox, OrigamiPlane, DrawingDog, DrawingLandscape, DrawingLily,
    DrawingSpace, TeleportToLaying, TeleportToJump, SkateboardLowerBodyOffset, BabyHold,
    // Being carried
    BeingHeld = 10000)

class AnimationNameExtensions {
public:
    // True for 8 to 11, which are Social01Body to Social04Body, and for 13 and 15, which are
    // Social05Body and Social06Body. Those two are compared separately because Social05 is 12 and
    // Social06 is 14: one range from 8 to 15 would let both in. Social01 to Social04, at 2 to 5,
    // give false as well.
    static bool IsSocialBodyAnimation(AnimationName name);
    // Compares with five separate members: 1000, 1002, 1026, 1077 and 1078. ItemDrinkingEmpty
    // gives false although its value, 1001, lies between the first two, so this must not be
    // shortened to a range. A new drinking animation gives false until it is added to the list.
    static bool IsDrinkWithLiquidAnimation(AnimationName name);
    // True for 9005 to 9008, CutoutFigure to CutoutStar, both ends included. The neighbours
    // ClayOctopus at 9004 and OrigamiButterfly at 9009 are out. A further cutout appended after
    // BabyHold would get 9022 and so fall outside the range; it needs a comparison of its own.
    static bool IsPaperCutoutAnimation(AnimationName name);
    // True for 9009 to 9013, OrigamiButterfly to OrigamiPlane, both ends included. The range
    // begins right after the last cutout and ends right before DrawingDog, so no value passes two
    // of these three paper tests.
    static bool IsOrigamiAnimation(AnimationName name);
    // True for 9014 to 9017, DrawingDog to DrawingSpace, both ends included. DrawingOnEyebrows
    // gives false despite its name, since it sits among the items at 1061. TeleportToLaying
    // follows directly at 9018, so the upper end cannot be raised to take in a new drawing.
    static bool IsDrawingOnPaperAnimation(AnimationName name);
};

} // namespace VidorudIvode

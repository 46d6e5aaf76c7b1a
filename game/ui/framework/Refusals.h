#pragma once

// Why something can't be done: the texts that several screens say. Toast(Refusal::kNoMaterials);
namespace Refusal {
constexpr int kNotThereYet = 3001;  // the page
constexpr int kNoFurther = 3002;    // nothing raises it any more
constexpr int kNoMaterials = 3003;
constexpr int kTopLevel = 3004;
constexpr int kNothingChosen = 3005;
constexpr int kTopGrade = 3007;
constexpr int kTooFewPoints = 3010;
constexpr int kOpensAtLevel = 3012;   // {0}: hers
constexpr int kFullyAwakened = 3014;  // the weapon or gem
constexpr int kHeldByHeroine = 3025;  // {0}: the kind of thing
constexpr int kPlaced = 3026;         // {0}: the kind of thing; in a facility or on a mission
constexpr int kEventIsOver = 3053;
constexpr int kLocked = 3057;     // {0}: the kind of thing
constexpr int kNotEnough = 3071;  // {0}: the goods
constexpr int kInventoryFull = 3078;
constexpr int kNoGivingUp = 3127;
constexpr int kInFacility = 3145;        // the weapon
constexpr int kNeedsServer = 3240;       // offline
constexpr int kOpensAfterChapter = 421;  // {0}
constexpr int kNotNow = 100012;          // outside its time
}  // namespace Refusal

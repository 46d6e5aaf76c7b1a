#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Describe.h"

// The battle's settings. What the asset doesn't give keeps the value that stands here.
struct BattleConfig {
  float TestPlayerAtkPower{};
  bool TestWeaponMaxWakeView{};                       // developer view switch
  float HPRateMag{1.0f};                              // HP factor of the maximum-HP rule
  float ATKRateMag{0.3f};                             // attack factor of the attack-power rule
  float DEFRateMag{0.38f};                            // defence factor of the defence-rate rule
  float CRIRateMag{0.21f};                            // critical factor of the critical-rate rule
  float CombatPowerHPMag{2.02f};                      // HP factor of the combat-power formula
  float CombatPowerATKMag{1.28f};                     // attack factor of the combat-power formula
  float CombatPowerDEFMag{1.74f};                     // defence factor of the combat-power formula
  float CombatPowerCRIMag{1.56f};                     // critical factor of the combat-power formula
  float CombatPowerBaseMag{2.5f};                     // base factor of the combat-power formula
  float CombatPowerCharSkillMag{12.5f};               // character-skill term of the combat-power formula
  float CombatPowerSptSkillMag{155.0f};               // supporter-skill term of the combat-power formula
  std::vector<float> CombatPowerSptSkillRateByGrade;  // supporter-skill combat-power rate indexed by grade
  float CombatPowerWpnSkillMag{365.0f};               // weapon-skill term of the combat-power formula
  std::vector<float> CombatPowerWpnSkillRateByGrade;  // weapon-skill combat-power rate indexed by grade
  float CombatPowerGemOptMag{2.5f};                   // gem-option term of the combat-power formula
  float TeamPowerCharMag{0.1f};                       // factor on the summed combat power of an arena team
  float TeamPowerBadgeMag{0.001f};  // factor per point of the equipped badges' total value on an arena team's power
  float CriticalDmgRatio{1.75f};    // base critical damage multiplier
  float MinDmgRndRatio{0.95f};      // lower bound of the random damage factor
  float MaxDmgRndRatio{1.05f};      // upper bound of the random damage factor
  float ComboClearTime{3.0f};       // seconds without a hit after which the combo counter resets
  int MinDropItemNum{1};
  int MaxDropItemNum{5};                // most drop items one unit or object releases
  float EvadeAtkFrameGap{10.0f};        // a dodge so few frames before an attack frame is perfect
  float EvadeProjectileDistance{5.0f};  // distance within which a projectile counts for a perfect evade
  float EvadeSlowMotionAniRate{0.3f};   // animation speed during the perfect-evade slow motion
  float EvadeSlowTimeScale{0.3f};       // time scale during the perfect-evade slow motion
  float CriticalPauseFrameRatio{1.5f};  // multiplier of the hit-pause frames on critical hits
  float SprintStartConditionTime{1.5f};
  float SprintSpeedRatio{1.0f};
  float BuffDuration{4.0f};               // seconds of the buffs granted by the heroines' evade actions
  float PlayerWalkSpeedRatio{0.65f};      // speed of walking (small stick tilt) against running
  float BlackholeMinSpeed{6.0f};          // lowest pull speed of black-hole skills
  float WeaponChangeTime{20.0f};          // cool time in seconds of swapping main and sub weapon
  float DalvaDroneAttackRatio{0.5f};      // base share of the owner's attack power given to the heroine Dalva's drone
  float DalvaSpeedAtAttack{0.5f};         // walk ratio of the heroine Dalva while she moves during an attack
  float SuperArmorRegenStartTime{6.0f};   // seconds before an enemy's broken shield starts to regenerate
  float SuperArmorRegenSpeedTime{60.0f};  // seconds a broken shield takes to refill
  float USMaxSP{1000.0f};                 // maximum SP
  float USUseSP{1000.0f};                 // SP spent by the ultimate skill
  float USInitSP{};                       // SP a unit starts a battle or a revival with
  float USAddSPByCombo{2.0f};             // SP gained per combo hit
  float USSPRegenSpeedTime{180.0f};       // seconds natural regeneration takes to fill USMaxSP
  float CharSkillDmgRatio{0.3f};          // extra damage rate of character skills that have a cool time
  float AttackRangeAllowGap{1.0f};        // distance slack when an enemy checks whether its target is in attack range
  float ShakePower{2.0f};                 // camera shake strength on hits
  float ShakePowerMin{0.5f};
  float ShakePowerMax{1.5f};
  float CameraTurnSpeed{1.0f};        // seconds of the camera's turn to the target while attacking
  float CameraTargetLookSpeed{3.0f};  // seconds of the camera's turn to the player's off-screen target
  bool SamePauseFrameOnHit{true};     // when true PauseFrameGapRatio scales the hit pause of attacker and target alike
  float PauseFrameGapRatio{0.5f};     // factor on the hit-pause frames
  float ChangePlayerInvincibleTime{2.0f};  // seconds of invincibility after the player switches character in a stage
  float ReleaseTargetingTime{3.0f};        // seconds without an attack after which the player's kept target is released
  float DangerHpRatio{0.3f};               // HP share under which the HUD shows the danger state
  std::vector<int> PlaySupporterVoiceByComboCnt;  // combo counts at which the main supporter speaks
  float BuffDebuffIconFlashTime{3.0f};            // remaining seconds at which buff and debuff icons start flashing
  float BuffDebuffIconFlashDuration{0.3f};        // flash period in seconds of those icons
  float ArenaAtkBuffRate{0.24f};                  // arena attack bonus rate
  float ArenaDefBuffRate{0.24f};                  // arena defence bonus rate
  float ArenaHPRate{10.0f};                       // HP multiplier of characters in the arena
  float ArenaGemOptRate{0.05f};                   // weight of gem options in the arena
  float ArenaCharSkillOptRate{0.1f};              // weight of character-skill options in the arena
  float ArenaEnemyCharPassvieRate{0.25f};         // passive-skill level of generated arena opponents
  float ArenaTime{90.0f};                         // seconds of an arena battle
  float ArenaWinLoseBuffRate{0.075f};             // power change per win or loss in a promotion series
  std::vector<float> ArenaGameSpeed;              // arena game speeds cycled by the speed tab
  float CheerMaxGauge{1000.0f};                   // maximum of the arena cheer gauge
  float CheerUseGauge{1000.0f};
  float CheerInitGauge{};             // cheer gauge at the start of an arena battle
  float CheerAddGauge{4.0f};          // gauge added per cheer input (plus the same times the panel's cheer rate)
  float CheerRegenGauge{120.0f};      // seconds the cheer gauge takes to fill by itself
  std::vector<int> CheerEffBOList;    // battle-option set ids of the cheer effects, one per cheer
  std::vector<int> CheerEffDescList;  // string-table ids of the cheer effect descriptions, same index

  // None, with a reason that names the setting, when anything in the text is wrong. Lives as long as the program.
  static const BattleConfig* Load(std::string_view text, const std::string& file, std::string& error);
};
DESCRIBE(BattleConfig, TestPlayerAtkPower, TestWeaponMaxWakeView, HPRateMag, ATKRateMag, DEFRateMag, CRIRateMag,
         CombatPowerHPMag, CombatPowerATKMag, CombatPowerDEFMag, CombatPowerCRIMag, CombatPowerBaseMag,
         CombatPowerCharSkillMag, CombatPowerSptSkillMag, CombatPowerSptSkillRateByGrade, CombatPowerWpnSkillMag,
         CombatPowerWpnSkillRateByGrade, CombatPowerGemOptMag, TeamPowerCharMag, TeamPowerBadgeMag, CriticalDmgRatio,
         MinDmgRndRatio, MaxDmgRndRatio, ComboClearTime, MinDropItemNum, MaxDropItemNum, EvadeAtkFrameGap,
         EvadeProjectileDistance, EvadeSlowMotionAniRate, EvadeSlowTimeScale, CriticalPauseFrameRatio,
         SprintStartConditionTime, SprintSpeedRatio, BuffDuration, PlayerWalkSpeedRatio, BlackholeMinSpeed,
         WeaponChangeTime, DalvaDroneAttackRatio, DalvaSpeedAtAttack, SuperArmorRegenStartTime,
         SuperArmorRegenSpeedTime, USMaxSP, USUseSP, USInitSP, USAddSPByCombo, USSPRegenSpeedTime, CharSkillDmgRatio,
         AttackRangeAllowGap, ShakePower, ShakePowerMin, ShakePowerMax, CameraTurnSpeed, CameraTargetLookSpeed,
         SamePauseFrameOnHit, PauseFrameGapRatio, ChangePlayerInvincibleTime, ReleaseTargetingTime, DangerHpRatio,
         PlaySupporterVoiceByComboCnt, BuffDebuffIconFlashTime, BuffDebuffIconFlashDuration, ArenaAtkBuffRate,
         ArenaDefBuffRate, ArenaHPRate, ArenaGemOptRate, ArenaCharSkillOptRate, ArenaEnemyCharPassvieRate, ArenaTime,
         ArenaWinLoseBuffRate, ArenaGameSpeed, CheerMaxGauge, CheerUseGauge, CheerInitGauge, CheerAddGauge,
         CheerRegenGauge, CheerEffBOList, CheerEffDescList)

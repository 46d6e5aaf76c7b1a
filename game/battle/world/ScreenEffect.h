/*
 * Holds the parts of the battle's screen display together with the calls that show and hide them.
 * The parts are public and listed in DESCRIBE, while the timers, the queue and the labels found at
 * creation are private. OnCreated has to run before any skill name is shown, since it fills the
 * list of labels that the banners are matched with.
 */
#pragma once
#include <deque>
#include <string>
#include <vector>

#include "engine/effects/Particles.h"
#include "engine/ui/AtlasSprite.h"
#include "engine/ui/LayoutGrid.h"
#include "engine/ui/ScreenClips.h"
#include "engine/ui/TextLabel.h"
#include "engine/ui/TextureView.h"

class ConnectCommonEffect;
class Texture;

// What a battle shows over the whole screen: the combo, the flash of damage, warnings, banners.
class ScreenEffect : public Component {
  CLASS(ScreenEffect, Component)
 public:
  // Clips are looked up by these names, so the uneven capitals must match those of the clips.
  static constexpr const char* ANI_SKILL_NAME_IN = "[In]SkillName";
  static constexpr const char* ANI_SKILL_NAME_OUT = "[OUT]SkillName";

  Part<SceneObject> kComboFixed, kDamage, kBossWarning, kHUD;
  Part<TextLabel> kComboFixedCount, kComboFixedCountShadow, comboCount10n, comboCountShadow10n;
  Part<AtlasSprite> kComboBG, kComboText;
  Part<ScreenClips> kComboAni;
  Part<AtlasSprite> KComboGauge;
  Part<SceneObject> dangerHp, kComboObj;
  // Local places of kComboObj for counts up to 99 and from 100 on.
  Vec3 kCombo2DigitsPos, kCombo3DigitsPos;
  Part<SceneObject> kMissScreen;
  std::vector<Ref<ScreenClips>> aniSkills;
  Part<ScreenClips> AniWpnSkill;
  Part<SceneObject> kSupporterSkill;
  Part<TextureView> kSupporterTex;
  Part<TextLabel> kSupporterSkillName;
  // These views get the same picture as kSupporterTex.
  std::vector<Ref<TextureView>> kSupporterTexList;
  // Indexed by the variant that ShowSupporterSkill derives from the grade, 0 to 2.
  std::vector<Ref<Particles>> kSuppoterEffectList;
  Part<LayoutGrid> HUDGrid;
  Part<TextLabel> kHUDLabel;
  std::vector<Ref<AtlasSprite>> kHUDSprs;
  Part<SceneObject> HUDRootSupporter;
  Part<TextureView> HUDTexSupporter;

  // Stops the combo time from running down; ShowCombo clears it when it starts a new countdown.
  bool pauseUpdateCombo = false;

  void HideAll();
  void ShowCombo(int count, bool ignoreTime);
  void HideCombo();
  void ShowHUD(const std::string& text, const std::vector<std::string>& sprNames, bool useSupporterTex, float hideTime);
  void HideHUD(bool check);
  void ShowDamage();
  void ShowBossWarning(float autoHideDelay);
  void HideBossWarning();
  void ShowEvade(bool show);
  // Returns the length of the clip it plays, or 0 if it hides the display or finds no clips.
  float ShowSupporterSkill(bool show, int grade, Texture* texture);
  void ShowSkillName(const std::vector<std::string>& names);
  void ClearSkillNameQueue();
  void ShowWpnSkillName(const std::string& name);
  void PlayConnectCommonEffect(int commonEffectId);
  static float GetColorValue(float num) { return num * 0.0039f; }

  void OnCreated() override;
  void OnDisabled() override;

 private:
  void HideComboCount10n();
  void HideWpnSkillName();
  void ShowSkillNames();
  Routine UpdateComboTime();
  Routine UpdateHideHUD(float duration);
  Routine HideSkillName(int count, float delay);

  // Emptied whenever the countdown is halted; ShowCombo asks it whether one is still running.
  RoutineHandle m_crComboTime;
  float m_comboRemainTime = 0;                            // seconds
  // Runs parallel to aniSkills, with an empty entry where a banner has no label.
  std::vector<Ref<TextLabel>> m_lbSkillNames;             // of each banner
  std::deque<std::vector<std::string>> m_qShowSkillName;  // the first one is shown
  Part<TextLabel> mlbWpnSkillName;
  std::vector<Ref<ConnectCommonEffect>> mListConnectCommonEff;
};
DESCRIBE(ScreenEffect, kComboFixed, kDamage, kBossWarning, kHUD, kComboFixedCount, kComboFixedCountShadow,
         comboCount10n, comboCountShadow10n, kComboBG, kComboText, kComboAni, KComboGauge, dangerHp, kComboObj,
         kCombo2DigitsPos, kCombo3DigitsPos, kMissScreen, aniSkills, AniWpnSkill, kSupporterSkill, kSupporterTex,
         kSupporterSkillName, kSupporterTexList, kSuppoterEffectList, HUDGrid, kHUDLabel, kHUDSprs, HUDRootSupporter,
         HUDTexSupporter)

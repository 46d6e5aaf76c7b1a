#pragma once
#include <array>
#include <string>

#include "game/ui/battle/UIHPGaugeUnit.h"
#include "game/ui/battle/UIPlayerSpBubble.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/inventory/UIUserCharListSlot.h"

class Player;
class WorldPVP;

// One fighter in a team's row. The one who fights now stands out.
class sCharInfo : public FUnit {
  CLASS(sCharInfo, FUnit)
 public:
  Part<UIUserCharListSlot> UserCharSlot;
  Part<TextLabel> LbNumber;
  Part<SceneObject> BgObj, SpeakObj, DefeatObj, SelectObj;

  void Init(Player* player, bool isPlayer);  // none: an empty place
  void Select();
  void ShowSpeak(bool show) { SpeakObj->SwitchOn(show); }

 private:
  void Rest(float scale);

  Vec3 mBgBackPos;  // where its background rests
};
DESCRIBE(sCharInfo, UserCharSlot, LbNumber, BgObj, SpeakObj, DefeatObj, SelectObj)

// One side of the panel.
class sUITeamInfo : public FUnit {
  CLASS(sUITeamInfo, FUnit)
 public:
  Part<TextLabel> LbUserRank, LbUserName;
  Part<UIHPGaugeUnit> HpGaugeUnit;
  Part<TextLabel> LbHp;
  Part<AtlasSprite> SprHpDanger;
  std::vector<Part<UIPlayerSpBubble>> SpBubbles;
  Part<SceneObject> EffMaxSp;
  Part<ScreenClips> AniSkillName;  // its first clip shows the banner, its second hides it
  Part<AtlasSprite> SprSkillName;
  Part<TextLabel> LbSkillName, LbCharSkillName;  // of weapons and supporters; of the fighter herself
  Part<SceneObject> IconSupporterObj;
  Part<TextureView> TexSupporter;
  Part<SceneObject> IconWeaponObj;
  Part<TextureView> TexWeapon;
  std::vector<Part<sCharInfo>> CharInfos;

  void Fill(int level, const std::string& name, const std::vector<Ref<Player>>& players, bool isPlayer);
  void ShowHp(const Player& player);
  void ShowSp(const Player& player);
  void EmptySp();
  Routine ShowSkillName();
  void HideSkillName();

  std::vector<std::string> ListAniName;  // clips of AniSkillName
  RoutineHandle CrSkillName;             // shows the banner

 private:
  void ShowDanger(const Player& player);
};
DESCRIBE(sUITeamInfo, LbUserRank, LbUserName, HpGaugeUnit, LbHp, SprHpDanger, SpBubbles, EffMaxSp, AniSkillName,
         SprSkillName, LbSkillName, LbCharSkillName, IconSupporterObj, TexSupporter, IconWeaponObj, TexWeapon,
         CharInfos)

// What the player sees of an arena battle. Every operation that takes a fighter redraws its side.
class UIArenaPlayPanel : public FComponent {
  CLASS(UIArenaPlayPanel, FComponent)
 public:
  NESTED_ENUM(eSkillNameType, std::int32_t, Character, Weapon, Supporter)

  Colour CHAR_SKILL_NAME_COLOR{0.945f, 0, 0, 1};
  Colour WPN_SKILL_NAME_COLOR{0.968f, 0, 1, 1};
  Colour SUPPORTER_NAME_COLOR{0.988f, 0.697f, 0.078f, 1};
  Part<ScreenClips> AniBattleWin, AniBattleDefeat;
  Part<TextLabel> LbRemainTime;
  Part<FTab> TabGameSpeed;
  Part<AtlasSprite> SprCheer;
  Part<TextLabel> LbCheer;
  Part<AtlasSprite> SprCheerGauge;
  Part<TextLabel> LbCheerGauge;
  Part<SceneObject> EffCheer;  // while the gauge is full
  Part<ScreenClips> AniCheer;
  Part<TextLabel> LbCheerBuff;
  Part<AtlasSprite> SprAtkBuff, SprDefBuff;  // what was bought for this battle
  Part<SceneObject> SupporterObj;
  Part<TextureView> TexSupporter;
  Part<AtlasSprite> SprCoolTime;
  Part<TextLabel> LbCoolTime;
  Part<FToggle> ToggleAutoSupporter;
  Part<AtlasSprite> SprAutoSupporter, SprSupporterSpeak;
  Part<sUITeamInfo> PlayerTeamInfo, OpponentTeamInfo;

  float AddCheerRate = 0, AddCheerRegenRate = 0, AddCheerValueUpRate = 0;  // from the team's badges

  // The battle
  void InitCheer();
  void UpdateTimer(float remainTime);
  void ShowBattleResult(bool win);
  void HideBattleResult();

  // The fighters
  void AddPlayerHp(Player* player);
  void SubPlayerHp(Player* player);
  void AddPlayerSp(Player* player);
  void SubPlayerSp(Player* player, float beforeSp);
  void AddCheerUp();
  void ShowSkillName(Player* player, const std::string& name, eSkillNameType skillNameType);
  void UpdateSupporterCoolTime(float coolTime, float maxCoolTime);
  void SupporterSpeak(float duration);

  // The player
  bool OnTabGameSpeed(int nSelect, SelectEvent type);
  bool OnToggleAuto(int select, SelectEvent type);
  void OnBtnCheer();
  void OnBtnSupporter();
  void OnBtnSurrender();

  void OnCreated() override;
  void OnFixedStep() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  void SetCurrentChar(sUITeamInfo& side, Player* player, int index);
  sUITeamInfo& SideOf(const Player& player) const;
  bool ShowsBattleResult() const;
  bool BoutGoesOn() const;
  void AddToCheer(float add);
  void ShowSupporter(bool show);

  Ref<WorldPVP> mWorldPVP;
  float mCurCheerGauge = 0;  // to the settings' CheerMaxGauge
};
DESCRIBE(UIArenaPlayPanel, CHAR_SKILL_NAME_COLOR, WPN_SKILL_NAME_COLOR, SUPPORTER_NAME_COLOR, AniBattleWin,
         AniBattleDefeat, LbRemainTime, TabGameSpeed, SprCheer, LbCheer, SprCheerGauge, LbCheerGauge, EffCheer,
         AniCheer, LbCheerBuff, SprAtkBuff, SprDefBuff, SupporterObj, TexSupporter, SprCoolTime, LbCoolTime,
         ToggleAutoSupporter, SprAutoSupporter, SprSupporterSpeak, PlayerTeamInfo, OpponentTeamInfo)
OPERATIONS(UIArenaPlayPanel, OnBtnCheer, OnBtnSupporter, OnBtnSurrender)

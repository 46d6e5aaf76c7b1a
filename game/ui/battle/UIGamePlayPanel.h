#pragma once
#include "game/battle/world/ScreenEffect.h"
#include "game/ui/battle/BuffDebuffIcons.h"
#include "game/ui/battle/UIButtonPressing.h"
#include "game/ui/battle/UICoolTimeSprite.h"
#include "game/ui/battle/UIHPGaugeUnit.h"
#include "game/ui/battle/UIPlayerSpBubble.h"
#include "game/ui/framework/Screen.h"

class CardData;
class OtherObject;
class Player;
class Unit;
class WeaponData;

// What the player sees and touches in a battle. The battle drives it.
class UIGamePlayPanel : public FComponent {
  CLASS(UIGamePlayPanel, FComponent)
 public:
  std::vector<Ref<Widget>> widgets;  // they fade together; the first tells whether they are faded
  Part<SceneObject> center;
  Part<TextLabel> lbTime;
  Part<SceneObject> joystick;
  Part<AtlasSprite> joystickBg, joystickThumb;
  Part<UIButtonPressing> btnAtk;
  Part<SceneObject> EffAtk;
  Part<UIButtonPressing> btnDash;
  Part<SceneObject> EffDashFlash;
  Part<PushButton> btnSAtk, btnUSkill;
  Part<AtlasSprite> sprUSkill, SprUSkillCoolTime;
  Part<TextLabel> LbUSkillCoolTime;
  Part<PushButton> BtnPause;
  Part<UIHPGaugeUnit> m_playerHp;
  std::vector<Ref<UIPlayerSpBubble>> playerSpBubbles;
  Part<SceneObject> psMaxSp;
  Part<TextLabel> LbGold, lbTargetName;
  Part<UIHPGaugeUnit> m_TargetHP, m_TargetShield;
  Part<UIBuffDebuffIcon> buffDebuffIcon;
  Part<SceneObject> MonsterInfo;
  Part<TextLabel> LbDieMobCount;
  Part<UIHPGaugeUnit> DefenceObjHp;
  Part<TextureView> TexDefenceObj;
  Part<PushButton> btnSupporter;
  Part<TextureView> texSupporter;
  Part<AtlasSprite> sprSupporterCoolTime;
  Part<TextLabel> lbSupporterCoolTime;
  Part<AtlasSprite> sprSupporterFrame, sprSupporterEmpty;
  Part<SceneObject> psSupporter;
  Part<AtlasSprite> sprSupporterTalking;
  Part<PushButton> btnWpnSkill;
  Part<AtlasSprite> sprWndSkill, sprWndEmpty;
  Part<TextLabel> LbWpnCountTxt;
  Part<PushButton> BtnWpnChange;
  Part<TextureView> TexWpnIcon;
  Part<AtlasSprite> SprWpnChangeCoolTime;
  Part<TextLabel> LbWpnChangeCoomTime;
  std::vector<Ref<UICoolTimeSprite>> SkillCoolTimeSprite;
  Part<ScreenEffect> m_screenEffect;

  float CurSupporterCoolTime() const { return mCurSupporterCoolTime; }
  const Ref<Unit>& CurrentActiveTarget() const { return mCurrentActiveTarget; }

  void SetPlayer(Player* player, const std::shared_ptr<CardData>& supporterData);
  void AddPlayerHp(float curHp, float maxHp, float curShield, float maxShield);
  void SubPlayerHp(float curHp, float maxHp, float curShield, float maxShield);
  void ActiveTargetGauge(bool active, Unit* target);
  void UpdateTargetHp(Unit* target, const std::string& name, float curHp, float hp, int hpGaugeInitValue);
  void UpdateTargetShield(float curShield, float maxShield);
  void ActiveNPCGauge(bool active, OtherObject* npc);
  void UpdateNPCGauge(float curHp, float hp, int hpGaugeInitValue);
  void ActiveMonsetCount(bool active, int maxCount);
  void UpdateMonsterCount(int count, int maxCount);
  void UpdateTime(double seconds, bool includeMilliseconds, bool timeLimit);
  void UpdateCombo(int combo, bool ignoreTime);
  void ShowSupporterTalking(float duration);
  void HideSupporterTalking();
  float ShowUI(int aniIndex);
  void SetWidgetsAlpha(float alpha, bool includeSkillEff);
  void OnBtnPause();
  void OnBtnQTE() {}
  bool IsSelectBtns() const;
  void DisableAllParticles();

  // Skills
  void InitPlayerSp(float curSp, float useWeaponSkillSp);
  void AddPlayerSp(float curSp, float useWeaponSkillSp);
  void SubPlayerSp(float curSp, float beforeSp, float useWeaponSkillSp);
  void DecreasePlayerSp(float curSp, float useWeaponSkillSp);
  void ActiveUSkill(bool active);
  void CheckUSkillBtn();
  void ShowUSkillCoolTime(bool show);
  void UpdateUSkillCoolTime(float curCoolTime, float maxCoolTime);
  void ShowWpnSkillBtn(bool hasWeaponSkill, bool active);
  void OnBtnWpnSkill();
  void StartWpnSkill();
  void ShowSupporterBtn(bool show, bool hasUseSkill);
  void ActiveSupporterBtnEff(bool active);
  void ShowSupporterBtnEffect();
  void OnBtnSupporter();
  void StartSupporterSkill();
  void InitSupporterCoolTime(bool stopCoroutine);
  void ContinueSupporterCoolTime(float coolTime);
  void DecreaseSupporterCoolTimeInRealTime(float value);
  void OnBtnChangeWeapon();
  void ChangeWeapon(const std::shared_ptr<WeaponData>& data);
  void ShowSelectedSkill();
  void SetTrainingroomUI();

 private:
  float mCurSupporterCoolTime = 0;
  Ref<Unit> mCurrentActiveTarget;
};
DESCRIBE(UIGamePlayPanel, widgets, center, lbTime, joystick, joystickBg, joystickThumb, btnAtk, EffAtk, btnDash,
         EffDashFlash, btnSAtk, btnUSkill, sprUSkill, SprUSkillCoolTime, LbUSkillCoolTime, BtnPause, m_playerHp,
         playerSpBubbles, psMaxSp, LbGold, lbTargetName, m_TargetHP, m_TargetShield, buffDebuffIcon, MonsterInfo,
         LbDieMobCount, DefenceObjHp, TexDefenceObj, btnSupporter, texSupporter, sprSupporterCoolTime,
         lbSupporterCoolTime, sprSupporterFrame, sprSupporterEmpty, psSupporter, sprSupporterTalking, btnWpnSkill,
         sprWndSkill, sprWndEmpty, LbWpnCountTxt, BtnWpnChange, TexWpnIcon, SprWpnChangeCoolTime, LbWpnChangeCoomTime,
         SkillCoolTimeSprite, m_screenEffect)
OPERATIONS(UIGamePlayPanel, OnBtnPause, OnBtnQTE, OnBtnWpnSkill, OnBtnSupporter, OnBtnChangeWeapon)

/*
 * Declares the battle's main panel, which shows gauges, clock, combo and cooldowns and passes
 * button presses on to the player. The public parts are the scene's widgets, and the private
 * fields hold what must last between calls, such as seconds left and voices already spoken. The
 * methods are split over two sources, one for the state of the battle and one for skills,
 * supporter and weapons. SetPlayer binds the heroine, and the skill methods do little or nothing
 * before it.
 */
#pragma once
#include "engine/base/DateTime.h"
#include "game/battle/world/ScreenEffect.h"
#include "game/ui/battle/BuffDebuffIcons.h"
#include "game/ui/battle/UIButtonPressing.h"
#include "game/ui/battle/UICoolTimeSprite.h"
#include "game/ui/battle/UIHPGaugeUnit.h"
#include "game/ui/battle/UIPlayerSpBubble.h"
#include "game/ui/framework/Screen.h"

class OtherObject;
class Player;
class Unit;
struct CardData;
struct WeaponData;
// The fixed underlying type lets the enum be passed by value here without its list of values; it
// has to match the definition.
enum class eVOICESUPPORTER : std::int32_t;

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
  Part<AtlasSprite> sprAtk;
  Part<SceneObject> EffAtk;
  Part<UIButtonPressing> btnDash;
  Part<SceneObject> EffDashFlash;
  Part<PushButton> btnSAtk, btnUSkill;
  Part<AtlasSprite> sprUSkill, SprUSkillCoolTime;
  Part<TextLabel> LbUSkillCoolTime;
  Part<PushButton> BtnPause;
  Part<UIHPGaugeUnit> m_playerHp;
  // In filling order: the first ones are full, the next one shows the remainder.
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
  // The index is the skill slot: entry i shows the skill equipped in slot i, or in the training
  // room the i-th of the heroine's list.
  std::vector<Ref<UICoolTimeSprite>> SkillCoolTimeSprite;
  // May be left unbound, in which case OnCreated searches for it below the panel.
  Part<ScreenEffect> m_screenEffect;

  float CurSupporterCoolTime() const { return mCurSupporterCoolTime; }
  // Null before the first target and after a target's hit points have reached zero.
  const Ref<Unit>& CurrentActiveTarget() const { return mCurrentActiveTarget; }

  void SetPlayer(Player* player, const std::shared_ptr<CardData>& supporterData);
  // Both hit point calls take the new total, not the amount gained or lost.
  void AddPlayerHp(float curHp, float maxHp, float curShield, float maxShield);
  void SubPlayerHp(float curHp, float maxHp, float curShield, float maxShield);
  void ActiveTargetGauge(bool active, Unit* target);
  void UpdateTargetHp(Unit* target, const std::string& name, float curHp, float hp, int hpGaugeInitValue);
  void UpdateTargetShield(float curShield, float maxShield);
  void ActiveNPCGauge(bool active, OtherObject* npc);
  void UpdateNPCGauge(float curHp, float hp, int hpGaugeInitValue);
  void ActiveMonsetCount(bool active, int maxCount);
  void UpdateMonsterCount(int count, int maxCount);
  void UpdateTime(TimeSpan ts, bool includeMilliseconds, bool timeLimit);
  void UpdateCombo(int combo, bool ignoreTime);
  void ShowSupporterTalking(float duration);
  void HideSupporterTalking();
  // Returns the seconds until the glows and skill slots are back: the animation's length and a
  // tenth.
  float ShowUI(int aniIndex);
  // Values between 0 and 1 only set the widgets' alpha; includeSkillEff matters at the two ends
  // alone.
  void SetWidgetsAlpha(float alpha, bool includeSkillEff);
  // Also a lock on input: pause, supporter, weapon skill and weapon change are refused while it
  // holds. Without a first widget the panel counts as not faded.
  bool IsFaded() const { return !widgets.empty() && widgets[0] && widgets[0]->colour.a < 1; }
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
  // Here curCoolTime is the time gone by, unlike the supporter's cooldown, which holds the time
  // left.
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
  // Takes up a cooldown with the given seconds left. Call it after SetPlayer, which sets the
  // card's full time and lights the glow that this puts out.
  void ContinueSupporterCoolTime(float coolTime);
  void DecreaseSupporterCoolTimeInRealTime(float value);
  void OnBtnChangeWeapon();
  // Draws the result of a change, icon and cooldown; OnBtnChangeWeapon only asks the player for
  // one.
  void ChangeWeapon(const std::shared_ptr<WeaponData>& data);
  void ShowSelectedSkill();
  void SetTrainingroomUI();

  void SetUIActive(bool bActive, bool bAnimation) override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

 private:
  void SetNormalMode();
  bool IsDanger(float curHp, float maxHp) const;
  bool HasSupporterSkill() const;
  void SupporterSpeaks(eVOICESUPPORTER kind, int index = -1, bool inStories = false);
  Routine FadeHideCombo(float delay);
  Routine UpdateSupporterTalking(float duration);

  void SetSupporter(const std::shared_ptr<CardData>& card);
  void SetWeaponButton();
  void SetwpnReferenceBattleOptionSetId();
  void ShowWeaponIcon(const WeaponData* data);
  bool BindSkill(std::size_t slot, const std::string& skillAction, const std::string& icon, const std::string& upIcon);
  void PulseTogether();
  void FillBubbles(int count, bool usable, bool full);
  void UnlockUSkillBtn();
  void DelayedUseSupporterActiveSkill();
  Routine UpdateSupporterCoolTime();
  Routine UpdateChangeWeaponCoolTime();

  float mCurSupporterCoolTime = 0;  // seconds left
  Ref<Unit> mCurrentActiveTarget;
  Ref<Player> m_player;
  // Skill points for one bubble; zero until SetNormalMode or InitPlayerSp works it out.
  float m_spPerBubble = 0;
  Part<SceneObject> psUSkill;
  float m_curSupporterMaxCoolTime = 0, m_supporterCoolTime = 0;  // of the present one; of the card
  // Whether the glow is due, which can differ from psSupporter itself while ShowUI holds it back.
  bool mbActiveSupporterBtnEff = false;
  // Set only to a card that has its table row, so a non-null card can be read without testing
  // TableData.
  std::shared_ptr<CardData> m_mainSlotCard;
  int m_wpnReferenceBattleOptionSetId = 0;  // whose stacks the weapon's button counts; 0: none
  Part<Widget> mWidgetCombo;
  // Each is set once its line has been spoken, and cleared when points are lost or a battle starts
  // anew.
  bool mSpFullVoice = false, mPlayTimeLimitVoice = false;
  // True while the routine owns the fill of SprWpnChangeCoolTime; OnFrame writes it otherwise.
  bool mUpdateChangeWeaponCoolTime = false;
  std::string mStrTime;
};
// The private parts are not listed, as the code finds them itself: mWidgetCombo in OnCreated and
// psUSkill in SetNormalMode.
DESCRIBE(UIGamePlayPanel, widgets, center, lbTime, joystick, joystickBg, joystickThumb, btnAtk, sprAtk, EffAtk, btnDash,
         EffDashFlash, btnSAtk, btnUSkill, sprUSkill, SprUSkillCoolTime, LbUSkillCoolTime, BtnPause, m_playerHp,
         playerSpBubbles, psMaxSp, LbGold, lbTargetName, m_TargetHP, m_TargetShield, buffDebuffIcon, MonsterInfo,
         LbDieMobCount, DefenceObjHp, TexDefenceObj, btnSupporter, texSupporter, sprSupporterCoolTime,
         lbSupporterCoolTime, sprSupporterFrame, sprSupporterEmpty, psSupporter, sprSupporterTalking, btnWpnSkill,
         sprWndSkill, sprWndEmpty, LbWpnCountTxt, BtnWpnChange, TexWpnIcon, SprWpnChangeCoolTime, LbWpnChangeCoomTime,
         SkillCoolTimeSprite, m_screenEffect)
OPERATIONS(UIGamePlayPanel, OnBtnPause, OnBtnQTE, OnBtnWpnSkill, OnBtnSupporter, OnBtnChangeWeapon)

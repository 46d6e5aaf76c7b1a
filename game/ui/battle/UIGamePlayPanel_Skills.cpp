/*
 * Runs the skill side of the battle panel: point bubbles, the ultimate, the supporter, the
 * weapon's skill, the weapon change and the equipped skill slots. SetPlayer binds the heroine and
 * fills the buttons from her data. A press is then checked against locks, pauses and cooldowns
 * before the player or an event carries it out. The cooldown sprites are more than pictures,
 * because their fill also decides whether a button may be pressed. The supporter's cooldown counts
 * in seconds, while the weapon's lives in the fill alone.
 */
#include <algorithm>

#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/app/InputController.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/VoiceMgr.h"
#include "game/battle/BattleEnums.h"
#include "game/battle/EventTypes.h"
#include "game/battle/actions/ActionSelectSkillBase.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/buffs/UnitBuffStats.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/EventMgr.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/UIGamePlayPanel.h"
#include "game/ui/framework/Icons.h"

static constexpr std::size_t kSkillSlots = 4, kTutorialSlots = 3;  // the last one waits for the tutorial's end

static std::string Seconds0(float seconds) {
  return FLocalizeString::Filled("{0:F0}", {seconds});
}
// Having no action system or no current action counts as idle.
static bool IsIdleOrWalks(const Player& player) {
  const ActionBase* action = player.actionSystem() ? player.actionSystem()->currentAction() : nullptr;
  return !action || action->actionCommand == eActionCommand::Idle ||
         action->actionCommand == eActionCommand::MoveByDirection;
}
// Without a world the player counts as held, so no press goes through between battles.
static bool IsHeld(const Player& player) {
  const World* world = World::Current();
  return !world || world->IsEndGame || world->IsPause || player.isPause() ||
         (player.Input() && player.Input()->isPause);
}

void UIGamePlayPanel::SetPlayer(Player* player, const std::shared_ptr<CardData>& supporterData) {
  if (!player) return;
  // Stored before the calls below, since the supporter, weapon and skill setup all read m_player.
  m_player = player;
  m_playerHp->InitUIGaugeUnit(static_cast<int>(player->curHp()), static_cast<int>(player->maxHp()));
  sprAtk->sprite = player->Shoots() ? "hud_shot" : "hud_attack";
  HideSupporterTalking();
  SetSupporter(supporterData);
  ShowWpnSkillBtn(player->HasWeaponActiveSkill(), player->IsActiveWeaponSkill());
  SetWeaponButton();
  SetwpnReferenceBattleOptionSetId();

  const CharData* heroine = player->charData().get();
  for (std::size_t i = 0; i < std::min(SkillCoolTimeSprite.size(), kSkillSlots); ++i) {
    if (!SkillCoolTimeSprite[i]) continue;
    // Without character data there is no row, and the slot is hidden below like one with no skill.
    const auto* row = heroine ? Tables::Game().FindCharacterSkillPassive(heroine->EquipSkill[i]) : nullptr;
    const bool shown = row && !(GameSupport::IsInGameTutorial() && i >= kTutorialSlots);
    // BindSkill both fills the slot and tells whether the action was found. It stands behind the
    // test of shown because row may be null.
    SkillCoolTimeSprite[i]->Show(shown && BindSkill(i, row->SkillAction, row->Icon, row->UpIcon));
  }
}

// ---- Skill points

void UIGamePlayPanel::InitPlayerSp(float curSp, float useWeaponSkillSp) {
  m_spPerBubble = Tables::Battle().USUseSP / static_cast<float>(std::max<std::size_t>(1, playerSpBubbles.size()));
  AddPlayerSp(curSp, useWeaponSkillSp);
}

// A cost of zero stands for no usable weapon skill and is never covered, however many points there
// are.
static bool CoversWeapon(float sp, float cost) {
  return cost > 0 && sp >= cost;
}
// How many bubbles are full, and the share of the next one.
static int FullBubbles(float sp, float perBubble, float& rest) {
  const float bubbles = perBubble > 0 ? sp / perBubble : 0;
  // The cast cuts off the fraction: 250 points at 100 a bubble are 2.5, so 2 full ones and a rest
  // of 0.5.
  const int full = static_cast<int>(bubbles);
  rest = bubbles - static_cast<float>(full);
  return full;
}

// Those that glow do so in step.
void UIGamePlayPanel::PulseTogether() {
  for (std::size_t i = 0; i + 1 < playerSpBubbles.size(); ++i) {
    if (!playerSpBubbles[i] || !playerSpBubbles[i]->OnPossibleSkill()) continue;
    // Off and on again starts the effect from its beginning, which brings the glowing bubbles into
    // step.
    playerSpBubbles[i]->psPossibleSkill->SwitchOn(false);
    playerSpBubbles[i]->psPossibleSkill->SwitchOn(true);
  }
}
void UIGamePlayPanel::FillBubbles(int count, bool usable, bool full) {
  // Negative counts are raised to zero before the cast, which would turn them into a huge index.
  const std::size_t filled = std::min(static_cast<std::size_t>(std::max(0, count)), playerSpBubbles.size());
  for (std::size_t i = 0; i < filled; ++i) {
    if (!playerSpBubbles[i]) continue;
    // The bubbles that glow already start over just before a new one joins them.
    if (usable && !playerSpBubbles[i]->OnPossibleSkill()) PulseTogether();
    playerSpBubbles[i]->On(usable, full);
  }
}

// Null past the end, as with a full gauge: 3 full bubbles of 3 leave no next one to fill.
static UIPlayerSpBubble* BubbleAt(const std::vector<Ref<UIPlayerSpBubble>>& bubbles, int index) {
  return index >= 0 && static_cast<std::size_t>(index) < bubbles.size() ? bubbles[index].get() : nullptr;
}

// For gains: it lights bubbles but puts none out. With 3 bubbles of 100, 250 points and a weapon
// cost of 100, the third is filled by half, the first two glow as usable, and the ultimate stays
// dark.
void UIGamePlayPanel::AddPlayerSp(float curSp, float useWeaponSkillSp) {
  float rest;
  const int count = FullBubbles(curSp, m_spPerBubble, rest);
  const bool full = curSp >= Tables::Battle().USUseSP;
  if (UIPlayerSpBubble* next = BubbleAt(playerSpBubbles, count)) next->Fill(rest, true);
  FillBubbles(count, CoversWeapon(curSp, useWeaponSkillSp), full);
  ActiveUSkill(full);
}
void UIGamePlayPanel::SubPlayerSp(float curSp, float, float useWeaponSkillSp) {
  float rest;
  const int count = FullBubbles(curSp, m_spPerBubble, rest);
  const bool full = curSp >= Tables::Battle().USUseSP;
  // All go out first, because FillBubbles only lights the ones still covered.
  for (const auto& bubble : playerSpBubbles)
    if (bubble) bubble->Off();
  FillBubbles(count, CoversWeapon(curSp, useWeaponSkillSp), full);
  // Points may be spent and still cover the ultimate; its glow and the voice flag then stay as
  // they are.
  if (full) return;
  ActiveUSkill(false);
  if (UIPlayerSpBubble* next = BubbleAt(playerSpBubbles, count)) next->Fill(rest, true);
  // Below the full cost the next full charge may be announced again.
  mSpFullVoice = false;
}
// For a drain: bubbles that stay full are not lit anew as in SubPlayerSp. Only those from count
// upwards go out, and the weapon's glow ends once its cost is no longer covered.
void UIGamePlayPanel::DecreasePlayerSp(float curSp, float useWeaponSkillSp) {
  if (curSp >= Tables::Battle().USUseSP) return;
  float rest;
  const int count = FullBubbles(curSp, m_spPerBubble, rest);
  ActiveUSkill(false);
  for (std::size_t i = 0; i < playerSpBubbles.size(); ++i) {
    if (!playerSpBubbles[i]) continue;
    if (!CoversWeapon(curSp, useWeaponSkillSp)) playerSpBubbles[i]->psPossibleSkill->SwitchOn(false);
    if (static_cast<int>(i) >= count) playerSpBubbles[i]->Off();
  }
  if (UIPlayerSpBubble* next = BubbleAt(playerSpBubbles, count)) next->Fill(rest, false);
  mSpFullVoice = false;
}

// ---- The ultimate skill

void UIGamePlayPanel::ActiveUSkill(bool active) {
  // Lighting up is refused during these animations; ShowUI calls CheckUSkillBtn after its own to
  // make up for it. Switching off always works.
  if (active && (IsPlayAnimtion(0) || IsPlayAnimtion(1))) return;
  sprUSkill->colour.a = active ? 1 : 0.3f;
  // The exchange is reached only when active is true, so switching off leaves the flag alone and
  // the voice speaks once per charge.
  if (active && !std::exchange(mSpFullVoice, true)) SupporterSpeaks(eVOICESUPPORTER::GaugeCharge);
  psUSkill->SwitchOn(active);
  psMaxSp->SwitchOn(active);
}
// Only lights the button, never darkens it; callers that need it dark call ActiveUSkill(false)
// first.
void UIGamePlayPanel::CheckUSkillBtn() {
  if (m_player && m_player->curSp() >= Tables::Battle().USUseSP) ActiveUSkill(true);
}
// The dash and weapon skill buttons give way while the cooldown shows.
void UIGamePlayPanel::ShowUSkillCoolTime(bool show) {
  SprUSkillCoolTime.Show(show);
  LbUSkillCoolTime.Show(show);
  btnDash.Show(!show);
  btnWpnSkill.Show(!show);
}
void UIGamePlayPanel::UpdateUSkillCoolTime(float curCoolTime, float maxCoolTime) {
  // The time runs upwards: 3 s of 10 give a fill of 0.7 and the text for 7 s.
  SprUSkillCoolTime->fill = maxCoolTime > 0 ? 1 - curCoolTime / maxCoolTime : 0;
  LbUSkillCoolTime->SetText(Seconds0(maxCoolTime - curCoolTime));
}

// ---- The supporter

void UIGamePlayPanel::SetSupporter(const std::shared_ptr<CardData>& card) {
  // A card without a table row, or a panel without the picture to show it in, counts as no
  // supporter. The code below and StartSupporterSkill rely on this.
  m_mainSlotCard = card && card->TableData && texSupporter ? card : nullptr;
  m_supporterCoolTime = m_mainSlotCard ? static_cast<float>(m_mainSlotCard->TableData->CoolTime) : 0;
  ShowSupporterBtn(m_mainSlotCard != nullptr, m_mainSlotCard && HasSupporterSkill());
  if (m_mainSlotCard) texSupporter->texture = LoadIcon("Item/" + m_mainSlotCard->TableData->Icon + ".png");
}
bool UIGamePlayPanel::HasSupporterSkill() const {
  return m_player && m_player->boSupporter() && m_player->boSupporter()->HasActiveSkill();
}

void UIGamePlayPanel::ShowSupporterBtn(bool show, bool hasUseSkill) {
  texSupporter.Show(show);
  sprSupporterCoolTime.Show(show);
  lbSupporterCoolTime.Show(show);
  sprSupporterFrame.Show(show);
  sprSupporterEmpty.Show(!show);
  ActiveSupporterBtnEff(show && hasUseSkill);
}
// Keeps effect and flag together, since ShowUI reads the flag to decide whether the glow comes
// back.
void UIGamePlayPanel::ActiveSupporterBtnEff(bool active) {
  psSupporter->SwitchOn(active);
  mbActiveSupporterBtnEff = active;
}
void UIGamePlayPanel::ShowSupporterBtnEffect() {
  ActiveSupporterBtnEff(true);
}

void UIGamePlayPanel::OnBtnSupporter() {
  // The lock is tested for the button only; a direct call of StartSupporterSkill goes past it.
  if (m_player && m_player->Input() && m_player->Input()->IsLocked(InputController::ELockBtnFlag::SUPPORTER)) return;
  StartSupporterSkill();
}
void UIGamePlayPanel::StartSupporterSkill() {
  const World* world = World::Current();
  // The fill serves as the cooldown's gate: anything above zero refuses the skill.
  if (!m_player || !m_player->isGrounded || m_player->isPause() || sprSupporterCoolTime->fill > 0) return;
  if (!HasSupporterSkill() || IsFaded() || !world || world->IsPause || !m_mainSlotCard) return;

  const GameTable::Card::Param& row = *m_mainSlotCard->TableData;
  SoundManager::Instance().PlayUISnd(row.Grade == 4 ? 62 : row.Grade == 3 ? 63 : 64);
  SupporterSpeaks(eVOICESUPPORTER::Skill);

  // Her ultimate waits until the picture is gone.
  auto* picture = ResourceMgr::Instance().LoadFromAssetBundle<Texture>(
      "card", FLocalizeString::Filled("Card/{0}_{1}.png", {row.Icon, GameSupport::GetCardImageNum(*m_mainSlotCard)}));
  FLocalizeString::SetLabel(m_screenEffect->kSupporterSkillName, row.SkillEffectName);
  const float length = m_screenEffect->ShowSupporterSkill(true, row.Grade, picture);
  // Held for as long as the picture shows; UnlockUSkillBtn is what releases it.
  if (m_player->Input()) m_player->Input()->LockUSkill = true;
  Later("UnlockUSkillBtn", length, &UIGamePlayPanel::UnlockUSkillBtn);

  // Filled at once rather than at the routine's first step, so a second press right after this one
  // is already refused.
  sprSupporterCoolTime->fill = 1;
  // The rate is a share taken off: 20 s at 0.25 leave 15 s. The clamp keeps a rate above 1 from
  // going below zero and a negative one from making the wait longer than the card's.
  mCurSupporterCoolTime = m_curSupporterMaxCoolTime = std::clamp(
      m_supporterCoolTime - m_supporterCoolTime * m_player->SupporterCoolTimeDecRate, 0.0f, m_supporterCoolTime);
  ActiveSupporterBtnEff(false);
  Later("DelayedUseSupporterActiveSkill", 0.2f, &UIGamePlayPanel::DelayedUseSupporterActiveSkill);
  Run(UpdateSupporterCoolTime(), "UpdateSupporterCoolTime");
}
void UIGamePlayPanel::UnlockUSkillBtn() {
  if (m_player && m_player->Input()) m_player->Input()->LockUSkill = false;
}
void UIGamePlayPanel::DelayedUseSupporterActiveSkill() {
  // The player is tested again because this runs after a delay.
  if (!m_player) return;
  m_player->UseSupporterActiveSkill();
  UserData& user = GameInfo::Instance().UserData();
  constexpr int kStage2 = +eTutorialState::TUTORIAL_STATE_Stage2Clear;
  // Outside this one tutorial step the skill has no further effect here. Within it, using the
  // skill moves the tutorial to step 2 and frees the direction input.
  if (!GameSupport::IsInGameTutorial() || user.GetTutorialState() != kStage2 || user.GetTutorialStep() != 1) return;
  user.SetTutorial(kStage2, 2);
  if (World* world = World::Current()) world->ShowTutorialHUD(2, 0);
  if (m_player->Input()) m_player->Input()->LockDirection(false);
}

Routine UIGamePlayPanel::UpdateSupporterCoolTime() {
  // Keeps the fill at 1 or less, and the divisor above zero while the loop runs.
  if (m_curSupporterMaxCoolTime < mCurSupporterCoolTime) m_curSupporterMaxCoolTime = mCurSupporterCoolTime;
  while (mCurSupporterCoolTime > 0) {
    mCurSupporterCoolTime -= Clock::kStepTime;
    sprSupporterCoolTime->fill = mCurSupporterCoolTime / m_curSupporterMaxCoolTime;
    // The last step may go below zero, so the text is held at 0; the fill is put right after the
    // loop.
    lbSupporterCoolTime->SetText(Seconds0(std::max(0.0f, mCurSupporterCoolTime)));
    co_yield NextStep();
  }
  SupporterSpeaks(eVOICESUPPORTER::SkillGauge);
  // Called with false, as this is the very routine that true would halt.
  InitSupporterCoolTime(false);
  ActiveSupporterBtnEff(true);
}
void UIGamePlayPanel::InitSupporterCoolTime(bool stopCoroutine) {
  if (stopCoroutine) Halt("UpdateSupporterCoolTime");
  mCurSupporterCoolTime = 0;
  sprSupporterCoolTime->fill = 0;
  lbSupporterCoolTime->SetText("");
}
void UIGamePlayPanel::ContinueSupporterCoolTime(float coolTime) {
  if (coolTime <= 0) return;
  mCurSupporterCoolTime = coolTime;
  // The ring is measured against the card's full time: 5 s left of 20 s start it at a quarter. A
  // longer rest than the card's becomes the full ring itself.
  m_curSupporterMaxCoolTime = std::max(m_supporterCoolTime, coolTime);
  ActiveSupporterBtnEff(false);
  Run(UpdateSupporterCoolTime(), "UpdateSupporterCoolTime");
}
void UIGamePlayPanel::DecreaseSupporterCoolTimeInRealTime(float value) {
  // Changes only the number; the running routine sees it at its next step and, at zero, ends with
  // the voice and the glow.
  mCurSupporterCoolTime = std::max(0.0f, mCurSupporterCoolTime - value);
}

// ---- The weapon's skill

void UIGamePlayPanel::ShowWpnSkillBtn(bool hasWeaponSkill, bool active) {
  sprWndSkill.Show(hasWeaponSkill);
  sprWndEmpty.Show(!hasWeaponSkill);
  sprWndSkill->colour.a = active ? 0.7f : 0.3f;
}
void UIGamePlayPanel::OnBtnWpnSkill() {
  if (m_player && m_player->Input() && m_player->Input()->IsLocked(InputController::ELockBtnFlag::WEAPON)) return;
  StartWpnSkill();
}
void UIGamePlayPanel::StartWpnSkill() {
  if (!m_player || IsHeld(*m_player) || IsFaded()) return;
  // Having a skill is not enough, it must also be usable at the moment.
  if (!m_player->HasWeaponActiveSkill() || !m_player->IsActiveWeaponSkill()) return;
  const ActionSystem* actions = m_player->actionSystem().get();
  // No new skill starts during the weapon's own skill or one of the equipped ones.
  if (!actions || actions->IsCurrentWeaponSkillAction() ||
      dynamic_cast<const ActionSelectSkillBase*>(actions->currentAction()))
    return;
  // The panel starts no action itself; it only announces the press to those who listen for the
  // player's events.
  EventMgr::Instance().SendEvent(eEventSubject::Player, eEventType::EVENT_PLAYER_INPUT_WEAPON_SKILL, m_player.get());
}

void UIGamePlayPanel::SetwpnReferenceBattleOptionSetId() {
  LbWpnCountTxt->SetText("");
  m_wpnReferenceBattleOptionSetId = 0;
  const BOWeapon* weapon = m_player ? m_player->boWeapon().get() : nullptr;
  if (!weapon) return;
  for (const auto& option : weapon->ListBattleOptionData) {
    // The first option that refers to a set wins; with none the id stays 0 and OnFrame leaves the
    // counter empty.
    if (option->referenceBattleOptionSetId <= 0) continue;
    m_wpnReferenceBattleOptionSetId = option->referenceBattleOptionSetId;
    return;
  }
}

// ---- The other weapon

void UIGamePlayPanel::SetWeaponButton() {
  // A halted routine never reaches its last line, which clears this flag. Left true, it would keep
  // OnFrame from ever setting the fill again.
  mUpdateChangeWeaponCoolTime = false;
  Halt("UpdateChangeWeaponCoolTime");
  BtnWpnChange.Show(m_player->HasSubWeapon());
  if (!m_player->HasSubWeapon()) return;
  const std::shared_ptr<BOWeapon>& sub = m_player->GetBOWeaponBySlot(eWeaponSlot::SUB);
  // The icon is of the weapon in the second slot, or the present one if that slot gives none.
  const BOWeapon* shown = sub ? sub.get() : m_player->boWeapon().get();
  ShowWeaponIcon(shown ? shown->data().get() : nullptr);
  SprWpnChangeCoolTime->fill = 0;
  LbWpnChangeCoomTime->SetText("");
}
void UIGamePlayPanel::ShowWeaponIcon(const WeaponData* data) {
  // Without data the former icon stays.
  if (data && data->TableData) TexWpnIcon->texture = LoadIcon("Set/Set_" + data->TableData->Icon);
}

void UIGamePlayPanel::OnBtnChangeWeapon() {
  // A fill above zero covers two cases: a running cooldown and the full cover that OnFrame lays on
  // during an action.
  if (!BtnWpnChange || !BtnWpnChange->object().ownSwitch() || SprWpnChangeCoolTime->fill > 0) return;
  if (m_player && !IsHeld(*m_player) && !IsFaded() && IsIdleOrWalks(*m_player)) m_player->ChangeWeapon(false);
}
void UIGamePlayPanel::ChangeWeapon(const std::shared_ptr<WeaponData>& data) {
  if (!BtnWpnChange->object().ownSwitch()) return;
  ShowWeaponIcon(data.get());
  // In test mode the weapon can be changed again without a wait.
  if (Tables::Config().TestMode) {
    SprWpnChangeCoolTime->fill = 0;
    LbWpnChangeCoomTime->SetText("");
  } else {
    SprWpnChangeCoolTime->fill = 1;
    LbWpnChangeCoomTime->SetText(Seconds0(Tables::Battle().WeaponChangeTime));
    Run(UpdateChangeWeaponCoolTime(), "UpdateChangeWeaponCoolTime");
  }
  // The weapon in hand may be another one now, with other stacks to count.
  SetwpnReferenceBattleOptionSetId();
}
Routine UIGamePlayPanel::UpdateChangeWeaponCoolTime() {
  // Claims the fill, which OnFrame would otherwise overwrite with 0 or 1 each frame.
  mUpdateChangeWeaponCoolTime = true;
  const float whole = Tables::Battle().WeaponChangeTime;
  while (SprWpnChangeCoolTime->fill > 0) {
    SprWpnChangeCoolTime->fill = SprWpnChangeCoolTime->fill - Clock::kStepTime / whole;
    // The cast rounds down: half of 5 s reads 2.
    LbWpnChangeCoomTime->SetText(std::to_string(static_cast<int>(SprWpnChangeCoolTime->fill * whole)));
    co_yield NextStep();
  }
  LbWpnChangeCoomTime->SetText("");
  mUpdateChangeWeaponCoolTime = false;
}

void UIGamePlayPanel::OnFrame() {
  if (!m_player) return;
  // With no cooldown running the fill shows whether a change is allowed at all: empty when idle or
  // walking, full during any other action.
  if (!mUpdateChangeWeaponCoolTime) SprWpnChangeCoolTime->fill = IsIdleOrWalks(*m_player) ? 0.0f : 1.0f;
  if (m_wpnReferenceBattleOptionSetId <= 0) return;
  UnitBuffStats* stats = m_player->unitBuffStats();
  const auto* stacks = stats ? stats->GetBuffStat(m_wpnReferenceBattleOptionSetId) : nullptr;
  // Read afresh each frame, as stacks come and go; without them the text is empty.
  LbWpnCountTxt->SetText(stacks ? std::to_string(stacks->stackCount) : "");
}

// ---- The equipped skills

// The action of the first class that the row names, if she has it.
bool UIGamePlayPanel::BindSkill(std::size_t slot, const std::string& skillAction, const std::string& icon,
                                const std::string& upIcon) {
  if (skillAction.empty() || !m_player || !m_player->actionSystem()) return false;
  // Up to the first comma, or the whole text if there is none: "Slash,SlashEnd" looks for
  // "ActionSlash".
  const std::string wanted = "Action" + skillAction.substr(0, skillAction.find(','));
  for (ActionSelectSkillBase* action : m_player->actionSystem()->GetActionList<ActionSelectSkillBase>()) {
    // The lookup goes by the object's actual class, not by the base class of the list.
    const ClassInfo* info = FindClass(typeid(*action));
    if (!info || info->name != wanted) continue;
    SkillCoolTimeSprite[slot]->Init(action, icon, upIcon);
    return true;
  }
  return false;
}

// Shows or hides the slots but binds nothing outside training; SetPlayer has done that before.
void UIGamePlayPanel::ShowSelectedSkill() {
  const World* world = World::Current();
  if (world && world->StageType == eSTAGETYPE::STAGE_TRAINING) return SetTrainingroomUI();
  const CharData* heroine = m_player ? m_player->charData().get() : nullptr;
  for (std::size_t i = 0; i < std::min(SkillCoolTimeSprite.size(), kSkillSlots); ++i) {
    const bool open = !(GameSupport::IsInGameTutorial() && i >= kTutorialSlots);
    if (SkillCoolTimeSprite[i]) SkillCoolTimeSprite[i]->Show(heroine && heroine->EquipSkill[i] > 0 && open);
  }
}

void UIGamePlayPanel::SetTrainingroomUI() {
  const CharData* heroine = m_player ? m_player->charData().get() : nullptr;
  if (!heroine) return;
  const bool training = AppMgr::Instance().SceneType == AppMgr::eSceneType::Training;
  // Goes through the heroine's whole list of skills instead of the equipped ones, as far as there
  // are slots.
  for (std::size_t k = 0; k < std::min(heroine->PassvieList.size(), SkillCoolTimeSprite.size()); ++k) {
    if (!SkillCoolTimeSprite[k]) continue;
    const auto* row = Tables::Game().FindCharacterSkillPassive(heroine->PassvieList[k].SkillID);
    const bool open = !(training && k >= kTutorialSlots);
    // Binds each time it is called, since these skills need not be the ones that SetPlayer has
    // bound. BindSkill comes last, so that a missing row is not read.
    SkillCoolTimeSprite[k]->Show(open && row && BindSkill(k, row->SkillAction, row->Icon, row->UpIcon));
  }
}

/*
 * Draws how the battle stands: gauges, clock, combo and the supporter's bubble, and fades, shows
 * and pauses the panel. The battle hands in new totals, and the updates pass a gauge the
 * difference from the value it shows now. What lasts longer than a step runs as a named routine,
 * so that a later call can halt it by that name. OnCreated has to run first, because it finds the
 * screen effect and the combo widget which the other methods use without a check.
 */
#include "game/ui/battle/UIGamePlayPanel.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "engine/ui/Interface.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Config.h"
#include "game/app/VoiceMgr.h"
#include "game/battle/player/Player.h"
#include "game/battle/world/OtherObject.h"
#include "game/battle/world/World.h"
#include "game/data/BattleConfig.h"
#include "game/data/CardData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/story/cutscene/Director.h"
#include "game/ui/battle/UICinematicPopup.h"

REGISTER_CLASS(UIGamePlayPanel)

// The bars, the clock and all that shows how the battle goes. UIGamePlayPanel_Skills.cpp has the buttons of the skills.

void UIGamePlayPanel::OnCreated() {
  Base::OnCreated();
  // SetNormalMode and the combo line below use the screen effect unchecked, so it is looked up
  // first when no one has bound it.
  if (!m_screenEffect) m_screenEffect = Below<ScreenEffect>(true);
  SetNormalMode();
  mWidgetCombo = m_screenEffect->kComboFixed->Own<Widget>();
  ActiveSupporterBtnEff(false);
  SetWidgetsAlpha(1, false);
}

void UIGamePlayPanel::SetNormalMode() {
  m_playerHp.Show(true);
  // Each bubble stands for an equal share of what the ultimate costs: 300 points over 3 bubbles
  // make 100 each. An empty list counts as one bubble, which keeps the divisor from being zero.
  m_spPerBubble = Tables::Battle().USUseSP / static_cast<float>(std::max<std::size_t>(1, playerSpBubbles.size()));
  for (const auto& bubble : playerSpBubbles)
    if (bubble) bubble->Init();
  m_screenEffect.Show(true);
  ActiveTargetGauge(false, nullptr);
  ShowWpnSkillBtn(false, false);
  // ActiveUSkill switches this effect, so it must be found before the call below.
  psUSkill = btnUSkill->object().Child("Effect");
  ActiveUSkill(false);
  ShowUSkillCoolTime(false);
  psMaxSp->SwitchOn(false);
  buffDebuffIcon->Init(nullptr);
  ShowSupporterBtn(false, false);
  InitSupporterCoolTime(false);
  for (const auto& slot : SkillCoolTimeSprite)
    if (slot) slot->Show(false);
  mPlayTimeLimitVoice = false;
}

static bool InTraining() {
  const World* world = World::Current();
  return world && world->StageType == eSTAGETYPE::STAGE_TRAINING;
}

void UIGamePlayPanel::OnEnabled() {
  Base::OnEnabled();
  m_screenEffect->HideAll();
  EffAtk->SwitchOn(false);
  EffDashFlash->SwitchOn(false);
  if (InTraining()) {
    btnSupporter.Show(false);
  } else {
    // The seconds left and the weapon's fill are kept in fields, so both cooldowns go on from
    // where they stood.
    if (mCurSupporterCoolTime > 0) Run(UpdateSupporterCoolTime(), "UpdateSupporterCoolTime");
    // A fill of exactly 1 does not prove a cooldown, since OnFrame also sets it while the heroine
    // is busy with an action.
    if (SprWpnChangeCoolTime->fill > 0 && SprWpnChangeCoolTime->fill < 1)
      Run(UpdateChangeWeaponCoolTime(), "UpdateChangeWeaponCoolTime");
    buffDebuffIcon->RestartCoroutine();
  }
  if (BaseCustomInput* input = AppMgr::Instance().CustomInput.get()) input->ShowKeyHints();
}
void UIGamePlayPanel::OnDisabled() {
  Base::OnDisabled();
  HideSupporterTalking();
  buffDebuffIcon->HaltAll();
}

// Silent without a supporter card, and while the story UI shows unless inStories is set, as the
// time limit's warning does.
void UIGamePlayPanel::SupporterSpeaks(eVOICESUPPORTER kind, int index, bool inStories) {
  if (m_mainSlotCard && (inStories || !GameSupport::IsShowGameStroyUI()))
    VoiceMgr::Instance().PlaySupporter(kind, m_mainSlotCard->TableID, index);
}

// ---- The heroine's hit points

bool UIGamePlayPanel::IsDanger(float curHp, float maxHp) const {
  // The limit itself counts as danger: with a ratio of 0.3, 300 of 1000 is in danger and 301 is
  // not. A maximum of zero never is, and is tested first to avoid the division.
  return maxHp > 0 && curHp / maxHp <= Tables::Battle().DangerHpRatio;
}

void UIGamePlayPanel::AddPlayerHp(float curHp, float maxHp, float, float) {
  // The gauge wants an amount, not a total: showing 400 with curHp at 550.7, it gets 150.
  m_playerHp->Add(static_cast<int>(curHp) - m_playerHp->Now());
  if (!IsDanger(curHp, maxHp)) m_screenEffect->dangerHp->SwitchOn(false);
}
void UIGamePlayPanel::SubPlayerHp(float curHp, float maxHp, float, float) {
  m_playerHp->Sub(m_playerHp->Now() - static_cast<int>(curHp));
  const Part<SceneObject>& danger = m_screenEffect->dangerHp;
  // Above the danger limit the method ends here, so the damage effect below shows only in danger.
  if (!IsDanger(curHp, maxHp)) return danger->SwitchOn(false);
  // The warning still being off marks the step into danger; further hits while it is on do not
  // repeat the voice.
  if (!danger->Live()) {
    SupporterSpeaks(eVOICESUPPORTER::Crisis);
    danger->SwitchOn(true);
  }
  m_screenEffect->ShowDamage();
}

// ---- The boss

void UIGamePlayPanel::ActiveTargetGauge(bool active, Unit* target) {
  // A null target keeps the one known before, so hiding the gauge does not forget the boss.
  if (target) mCurrentActiveTarget = target;
  // An empty gauge stays hidden even when asked for, so its hit points must be set before it is
  // activated.
  const bool shown = active && m_TargetHP->Now() > 0;
  m_TargetHP.Show(shown);
  lbTargetName.Show(shown);
  m_TargetShield.Show(shown && m_TargetShield->Max() > 0);
  if (!shown) buffDebuffIcon->End(false);
}

void UIGamePlayPanel::UpdateTargetHp(Unit* target, const std::string& name, float curHp, float hp,
                                     int hpGaugeInitValue) {
  const int now = static_cast<int>(curHp), max = static_cast<int>(hp);
  // Zero means that the caller has no new value and the gauge keeps its own.
  if (hpGaugeInitValue != 0) m_TargetHP->_accGaugeMax = hpGaugeInitValue;
  if (curHp <= 0) {
    m_TargetHP->Set(now, max, false);
    ActiveTargetGauge(false, nullptr);
    mCurrentActiveTarget = nullptr;
    return;
  }
  if (mCurrentActiveTarget != target) buffDebuffIcon->RestartCoroutine();
  mCurrentActiveTarget = target;
  // A gauge that was hidden or belongs to another maximum is set outright; otherwise only the
  // difference below moves it.
  if (!m_TargetHP->object().ownSwitch() || m_TargetHP->Max() != max) {
    m_TargetHP.Show(true);
    m_TargetHP->Set(now, max, false);
    lbTargetName.Show(true);
  }
  m_TargetHP->Sub(m_TargetHP->Now() - now);
  lbTargetName->SetText(name);
}

void UIGamePlayPanel::UpdateTargetShield(float curShield, float maxShield) {
  if (maxShield <= 0) return m_TargetShield.Show(false);
  const int now = static_cast<int>(curShield), max = static_cast<int>(maxShield);
  // Read before Show, which would make the answer true each time and leave a reappearing gauge
  // with its old values.
  const bool shown = m_TargetShield->object().ownSwitch();
  m_TargetShield.Show(true);
  if (!shown || m_TargetShield->Max() != max) m_TargetShield->Set(now, max, false);
  m_TargetShield->Sub(m_TargetShield->Now() - now);
}

// ---- What she defends, and the kills

void UIGamePlayPanel::ActiveNPCGauge(bool active, OtherObject* npc) {
  if (active && npc) {
    DefenceObjHp->Set(static_cast<int>(npc->curHp()), static_cast<int>(npc->maxHp()), false);
    TexDefenceObj->texture = npc->Portrait;
  }
  DefenceObjHp.Show(active);
  TexDefenceObj.Show(active);
}
void UIGamePlayPanel::UpdateNPCGauge(float curHp, float, int hpGaugeInitValue) {
  if (hpGaugeInitValue != 0) DefenceObjHp->_accGaugeMax = hpGaugeInitValue;
  DefenceObjHp->Sub(DefenceObjHp->Now() - static_cast<int>(curHp));
}

void UIGamePlayPanel::ActiveMonsetCount(bool active, int maxCount) {
  MonsterInfo->SwitchOn(active);
  UpdateMonsterCount(0, maxCount);
}
void UIGamePlayPanel::UpdateMonsterCount(int count, int maxCount) {
  LbDieMobCount->SetText(FLocalizeString::Filled("{0}/{1}", {count, maxCount}));
}

// ---- The clock

void UIGamePlayPanel::UpdateTime(TimeSpan ts, bool includeMilliseconds, bool timeLimit) {
  constexpr Colour kWarm{0.98f, 0.76f, 0.07f, 1}, kRed{1, 0, 0, 1};
  constexpr std::int64_t kTicksPerHundredth = TimeSpan::kTicksPerSecond / 100;
  // The remainder drops the whole seconds: 83.45 s are 8345 hundredths, which leaves 45 and gives
  // "01:23.45".
  const int hundredths = static_cast<int>(ts.ticks / kTicksPerHundredth % 100);
  std::string text = includeMilliseconds
                         ? FLocalizeString::Filled("{0:D2}:{1:D2}.{2:D2}", {ts.minutes(), ts.seconds(), hundredths})
                         : FLocalizeString::Filled("{0:D2}:{1:D2}", {ts.minutes(), ts.seconds()});
  if (!timeLimit) {
    lbTime->colour = {};
  } else if (ts.minutes() > 0 || ts.seconds() > 45) {
    lbTime->colour = kWarm;
  } else {
    lbTime->colour = kRed;
    // Red begins at 45 whole seconds, so 45.9 s is red already. The exchange lets the voice speak
    // once, until SetNormalMode clears the flag.
    if (!std::exchange(mPlayTimeLimitVoice, true)) SupporterSpeaks(eVOICESUPPORTER::TimeLimit, -1, true);
  }
  // The colour is set before this return because it can change while the text stays the same.
  if (text == mStrTime) return;
  lbTime->SetText(text);
  mStrTime = std::move(text);
}

// ---- The combo

void UIGamePlayPanel::UpdateCombo(int combo, bool ignoreTime) {
  // A fade still under way would go on dimming the new count and then hide it, so it is halted
  // first.
  Halt("FadeHideCombo");
  if (!object().Live()) return m_screenEffect->HideCombo();
  if (combo < 1) {
    Run(FadeHideCombo(0.7f), "FadeHideCombo");
    return;
  }
  mWidgetCombo->colour.a = 1;
  m_screenEffect->ShowCombo(combo, ignoreTime);
  const std::vector<int>& spoken = Tables::Battle().PlaySupporterVoiceByComboCnt;
  for (std::size_t i = 0; i < spoken.size(); ++i)
    if (spoken[i] == combo) SupporterSpeaks(eVOICESUPPORTER::Combo, static_cast<int>(i) + 1);
}
Routine UIGamePlayPanel::FadeHideCombo(float delay) {
  for (float alpha = 1; alpha > 0;) {
    // With a step of 0.02 s, a delay of 0.7 s takes about 35 steps. The widget is left at alpha 0,
    // which is why UpdateCombo puts it back to 1.
    alpha -= Clock::kStepTime / delay;
    mWidgetCombo->colour.a = std::max(0.0f, alpha);
    co_yield NextStep();
  }
  m_screenEffect->HideCombo();
}

// ---- The supporter's talking bubble

void UIGamePlayPanel::ShowSupporterTalking(float duration) {
  sprSupporterTalking.Show(true);
  sprSupporterTalking->colour = {};
  Run(UpdateSupporterTalking(duration), "UpdateSupporterTalking");
}
Routine UIGamePlayPanel::UpdateSupporterTalking(float duration) {
  float alpha = 1, direction = -1;
  for (float time = 0; time < duration; time += Clock::kStepTime) {
    // One sweep between clear and opaque takes three tenths of the duration: 0.9 s of 3 s. The
    // clamp makes both ends exact, which the turn below relies on.
    alpha = Clamp01(alpha + direction * Clock::kStepTime / (duration * 0.3f));
    if (alpha <= 0 || alpha >= 1) direction = -direction;
    sprSupporterTalking->colour = {1, 1, 1, alpha};
    co_yield NextStep();
  }
  sprSupporterTalking.Show(false);
}
void UIGamePlayPanel::HideSupporterTalking() {
  Halt("UpdateSupporterTalking");
  sprSupporterTalking.Show(false);
}

// ---- Showing and fading

void UIGamePlayPanel::SetUIActive(bool bActive, bool bAnimation) {
  Base::SetUIActive(bActive, bAnimation);
  m_screenEffect.Show(bActive);
}

// Comes in with its animation; what glows waits for its end.
float UIGamePlayPanel::ShowUI(int aniIndex) {
  SetWidgetsAlpha(0, false);
  SetUIActive(true, false);
  // The extra tenth of a second lets the delayed calls land after the animation; ActiveUSkill
  // refuses to light up while animation 0 or 1 plays.
  const float length = PlayAnimtion(aniIndex) + 0.1f;
  DropCalls("ShowSupporterBtnEffect");
  if (InTraining()) {
    btnSupporter.Show(false);
  } else if (mbActiveSupporterBtnEff) {
    // Switched directly, because ActiveSupporterBtnEff(false) would also clear the flag, and
    // another ShowUI before the delayed call would then no longer plan the glow.
    psSupporter->SwitchOn(false);
    Later("ShowSupporterBtnEffect", length, &UIGamePlayPanel::ShowSupporterBtnEffect);
  }
  ActiveUSkill(false);
  Later("CheckUSkillBtn", length, &UIGamePlayPanel::CheckUSkillBtn);
  for (const auto& slot : SkillCoolTimeSprite)
    if (slot) slot->Show(false);
  Later("ShowSelectedSkill", length, &UIGamePlayPanel::ShowSelectedSkill);
  return length;
}

void UIGamePlayPanel::SetWidgetsAlpha(float alpha, bool includeSkillEff) {
  auto showBubbles = [&](bool show) {
    for (const auto& bubble : playerSpBubbles)
      if (bubble) bubble->SetActive(show);
  };
  if (alpha <= 0) {
    if (includeSkillEff) {
      ActiveUSkill(false);
      ActiveSupporterBtnEff(false);
      showBubbles(false);
    }
    // Zero is stored as 0.01, which is still below 1, so IsFaded holds.
    alpha = 0.01f;
  } else if (alpha >= 1 && includeSkillEff) {
    CheckUSkillBtn();
    // Worked out afresh, since the cooldown may have started or ended while the panel was faded.
    ActiveSupporterBtnEff(mCurSupporterCoolTime <= 0 && HasSupporterSkill());
    showBubbles(true);
  }
  for (const auto& widget : widgets)
    if (widget) widget->colour.a = alpha;
}

void UIGamePlayPanel::OnBtnPause() {
  const World* world = World::Current();
  if (!world || world->IsEndGame) return;
  FManager* manager = FManager::Current();
  // On Steam a playing cutscene is paused in place of the battle; elsewhere the code goes on to
  // the battle's own popup.
  if (Director* scene = Director::CurrentPlaying.get();
      scene && AppMgr::Configuration().m_ServiceType == Config::eServiceType::Steam) {
    if (scene->isPause) return;  // a talk holds it, or this popup
    scene->Pause();
    if (auto* cinematic = manager ? manager->GetUI<UICinematicPopup>("CinematicPopup") : nullptr)
      cinematic->ShowPausePopup();
    return;
  }
  if (world->IsPause || IsFaded() || !manager || manager->IsActiveUI("SkillTrainingMenuPopup")) return;
  if (manager->GetUI("GameStoryPausePopup") && !manager->IsActiveUI("GameStoryPausePopup"))
    manager->ShowUI("GameStoryPausePopup", false);
}

bool UIGamePlayPanel::IsSelectBtns() const {
  const SceneObject* selected = Interface::Current().selected();
  auto is = [selected](const auto& button) { return button && &button->object() == selected; };
  return is(btnAtk) || is(btnDash) || is(btnUSkill) || is(btnWpnSkill) || is(btnSupporter);
}

void UIGamePlayPanel::DisableAllParticles() {
  for (const auto& bubble : playerSpBubbles)
    if (bubble) bubble->Init();
  psMaxSp->SwitchOn(false);
  // The flag mbActiveSupporterBtnEff stays as it was, so the next ShowUI can bring this glow back.
  psSupporter->SwitchOn(false);
}

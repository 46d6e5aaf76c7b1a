/*
 * Shows and hides what a battle lays over the screen, on request from outside. What disappears by
 * itself does so through a routine or a delayed call. Both go by a name or a handle, so that a new
 * showing can cancel the old ending before it cuts the new one short. Skill names work
 * differently: they queue up, and the entry on show stays at the front until HideSkillName removes
 * it and starts the next.
 */
#include "game/battle/world/ScreenEffect.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Clock.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/battle/world/EffectManager.h"
#include "game/data/BattleConfig.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/FAniPlay.h"
#include "game/ui/framework/FLocalizeString.h"

REGISTER_CLASS(ScreenEffect)

static void PlayTweens(const Part<SceneObject>& shown) {
  if (shown) GameSupport::TweenerPlay(*shown);
}
static void PlayTweens(const Part<TextLabel>& label) {
  if (label) GameSupport::TweenerPlay(label->object());
}

void ScreenEffect::OnCreated() {
  // A missing banner still gets an empty entry, because ShowSkillNames uses the same index for
  // banners and labels.
  for (const auto& banner : aniSkills) m_lbSkillNames.emplace_back(banner ? banner->Below<TextLabel>(true) : nullptr);
  mlbWpnSkillName = AniWpnSkill->Below<TextLabel>(true);
  for (ConnectCommonEffect* effect : object().BelowAll<ConnectCommonEffect>(true))
    mListConnectCommonEff.emplace_back(effect);
}

// A banner ends with that, and the next ones would wait for it.
void ScreenEffect::OnDisabled() {
  ClearSkillNameQueue();
}

// Only switches objects off. The combo countdown, the delayed calls and the queue of names aren't
// reset here.
void ScreenEffect::HideAll() {
  for (const auto* shown : {&kComboFixed, &kDamage, &kBossWarning, &kMissScreen, &kSupporterSkill, &kHUD, &dangerHp})
    (*shown)->SwitchOn(false);
  for (const auto& banner : aniSkills)
    if (banner) banner->object().SwitchOn(false);
  AniWpnSkill.Show(false);
}

// ---- The combo

void ScreenEffect::ShowCombo(int count, bool ignoreTime) {
  const std::string text = FLocalizeString::Filled("{0:N0}", {count});
  kComboFixedCount->SetText(text);
  kComboFixedCountShadow->SetText(text);
  // Each multiple of ten gets a second, larger showing that lasts as long as its own tween. A hide
  // still pending from the previous ten is dropped first, or it would end this one early.
  if (count % 10 == 0) {
    comboCount10n->SetText(text);
    comboCountShadow10n->SetText(text);
    comboCountShadow10n.Show(true);
    const float duration = comboCount10n ? GameSupport::TweenerPlay(comboCount10n->object()) : 0;
    DropCalls("HideComboCount10n");
    Later("HideComboCount10n", duration, &ScreenEffect::HideComboCount10n);
  }
  // 99 still takes the place for two digits, 100 the one for three.
  kComboObj->SetLocalPosition(count > 99 ? kCombo3DigitsPos : kCombo2DigitsPos);
  // The frame plays its tween only when it appears, the number at each new count.
  if (!kComboFixed->Live()) PlayTweens(kComboFixed);
  PlayTweens(kComboFixedCount);
  PlayTweens(kComboFixedCountShadow);

  KComboGauge->fill = 1;
  // Without a time limit the gauge stays full and a countdown already running is halted.
  if (!KComboGauge || ignoreTime) {
    Halt(m_crComboTime);
    m_crComboTime = {};
    return;
  }
  m_comboRemainTime = Tables::Battle().ComboClearTime;
  // A running countdown picks up the renewed time by itself; a second one would drain it twice as
  // fast. A pause also outlasts further hits, since it is lifted only when a new countdown starts.
  if (Running(m_crComboTime)) return;
  pauseUpdateCombo = false;
  Run(UpdateComboTime(), m_crComboTime);
}
void ScreenEffect::HideComboCount10n() {
  comboCount10n.Show(false);
  comboCountShadow10n.Show(false);
}
Routine ScreenEffect::UpdateComboTime() {
  // Shows the rest of the time on the gauge: 1 second left of 4 fills a quarter. At the end the
  // combo stays on screen until HideCombo is called.
  while (m_comboRemainTime > 0) {
    if (!pauseUpdateCombo) m_comboRemainTime -= Clock::FrameTime();
    KComboGauge->fill = m_comboRemainTime / Tables::Battle().ComboClearTime;
    co_yield NextFrame();
  }
}
void ScreenEffect::HideCombo() {
  kComboFixed->SwitchOn(false);
  Halt(m_crComboTime);
  m_crComboTime = {};
}

// ---- Notices

void ScreenEffect::ShowHUD(const std::string& text, const std::vector<std::string>& sprNames, bool useSupporterTex,
                           float hideTime) {
  // An earlier fade would go on dimming the new text, so it is halted and the label is made opaque
  // again.
  Halt("UpdateHideHUD");
  kHUD->SwitchOn(true);
  kHUDLabel->colour.a = 1;
  FLocalizeString::SetLabel(kHUDLabel, text);
  for (const auto& sprite : kHUDSprs)
    if (sprite) sprite->object().SwitchOn(false);
  HUDRootSupporter->SwitchOn(false);

  if (useSupporterTex) {
    const std::shared_ptr<CharData> heroine = GameInfo::Instance().GetMainChar();
    // The picture is that of the card in the main character's first slot. If character, card or
    // table row is missing, the text appears without a picture. The sprite names are ignored in
    // this mode.
    const std::shared_ptr<CardData> card = heroine ? heroine->GetEquipCard(heroine->EquipCard[0]) : nullptr;
    if (card && card->TableData) {
      HUDTexSupporter->texture =
          ResourceMgr::Instance().LoadFromAssetBundle<Texture>("icon", "Icon/Item/" + card->TableData->Icon + ".png");
      HUDRootSupporter->SwitchOn(true);
    }
  } else {
    // Names beyond the number of sprites are dropped, and a missing sprite loses the name at its
    // place.
    for (std::size_t i = 0; i < std::min(sprNames.size(), kHUDSprs.size()); ++i) {
      if (!kHUDSprs[i]) continue;
      kHUDSprs[i]->sprite = sprNames[i];
      kHUDSprs[i]->object().SwitchOn(true);
    }
    HUDGrid->Arrange();
  }
  // With zero or less the notice stays until it is hidden by a call.
  if (hideTime > 0) Run(UpdateHideHUD(hideTime), "UpdateHideHUD");
}
Routine ScreenEffect::UpdateHideHUD(float duration) {
  for (float t = 0; t < 1;) {
    t += Clock::FrameTime() / duration;
    // Stays almost opaque for long and drops at the end: halfway the alpha is 1 - 1/32, about
    // 0.97, at nine tenths it is 0.5, and at the end 0.
    kHUDLabel->colour.a = 1 - std::exp2(10 * (std::min(t, 1.0f) - 1));
    co_yield NextFrame();
  }
  HideHUD(true);
}
void ScreenEffect::HideHUD(bool check) {
  if (check && kHUD->Live()) return;
  Halt("UpdateHideHUD");
  kHUD->SwitchOn(false);
}

void ScreenEffect::ShowDamage() {
  PlayTweens(kDamage);
}
void ScreenEffect::ShowEvade(bool show) {
  if (show)
    PlayTweens(kMissScreen);
  else
    kMissScreen->SwitchOn(false);
}

void ScreenEffect::ShowBossWarning(float autoHideDelay) {
  PlayTweens(kBossWarning);
  SoundManager& sounds = SoundManager::Instance();
  const float volume = FSaveData::Instance().GetSEVolume();
  // The clip is added at the first warning only and found by its name afterwards.
  if (!sounds.GetSnd("BossWarning"))
    sounds.AddAudioClip("BossWarning", "Sound/Fx/snd_boss_battle_siren_01.wav", volume);
  sounds.PlaySnd(SoundManager::eSoundType::FX, "BossWarning", volume);
  // The timer of an earlier warning must not end this one. With a delay of zero or less the
  // siren's picture stays until HideBossWarning is called.
  DropCalls("HideBossWarning");
  if (autoHideDelay > 0) Later("HideBossWarning", autoHideDelay, &ScreenEffect::HideBossWarning);
}
void ScreenEffect::HideBossWarning() {
  kBossWarning->SwitchOn(false);
}

// ---- Skills

float ScreenEffect::ShowSupporterSkill(bool show, int grade, Texture* texture) {
  if (!show || !kSupporterSkill) {
    kSupporterSkill->SwitchOn(false);
    return 0;
  }
  for (const auto& effect : kSuppoterEffectList)
    if (effect) effect->object().SwitchOn(false);
  // One number picks both the clip and the particle effect: grade 3 gives 1, grade 4 gives 2,
  // every other grade 0.
  const std::size_t variant = grade == 3 ? 1 : grade == 4 ? 2 : 0;
  // Without a texture the views keep the picture they had.
  if (texture) {
    kSupporterTex->texture = texture;
    for (const auto& view : kSupporterTexList)
      if (view) view->texture = texture;
  }
  PlayTweens(kSupporterSkill);
  auto* clips = kSupporterSkill->Below<FAniPlay>();
  const float length = clips ? clips->Play(static_cast<int>(variant)) : 0;
  if (variant < kSuppoterEffectList.size() && kSuppoterEffectList[variant]) {
    kSuppoterEffectList[variant]->object().SwitchOn(true);
    kSuppoterEffectList[variant]->Play();
  }
  return length;
}

void ScreenEffect::ShowSkillName(const std::vector<std::string>& names) {
  if (names.empty() || !object().Live()) return;
  m_qShowSkillName.push_back(names);
  // A size of 1 means that nothing else was on show. Otherwise HideSkillName starts this entry
  // when its turn comes.
  if (m_qShowSkillName.size() == 1) ShowSkillNames();
}
void ScreenEffect::ClearSkillNameQueue() {
  m_qShowSkillName.clear();
}

// The first of the queue.
void ScreenEffect::ShowSkillNames() {
  const std::vector<std::string>& names = m_qShowSkillName.front();
  const std::size_t count = std::min(names.size(), aniSkills.size());
  for (std::size_t i = 0; i < count; ++i) {
    if (!aniSkills[i]) continue;
    aniSkills[i]->object().SwitchOn(true);
    aniSkills[i]->Stop();
    aniSkills[i]->Play(ANI_SKILL_NAME_IN);
    if (m_lbSkillNames[i]) FLocalizeString::SetLabel(m_lbSkillNames[i], names[i]);
  }
  // The first banner's clip sets the time for all of them, with one more second to read the names.
  const float length = count > 0 && aniSkills[0] ? aniSkills[0]->Length(ANI_SKILL_NAME_IN) : 0;
  Run(HideSkillName(static_cast<int>(count), length + 1), "HideSkillName");
}
Routine ScreenEffect::HideSkillName(int count, float delay) {
  // One that waits cuts the present one short.
  for (float time = 0; time < delay && m_qShowSkillName.size() < 2; time += Clock::kStepTime) co_yield NextStep();
  for (int i = 0; i < count; ++i)
    if (const auto& banner = aniSkills[i]) banner->Play(ANI_SKILL_NAME_OUT);
  const float length = count > 0 && aniSkills[0] ? aniSkills[0]->Length(ANI_SKILL_NAME_OUT) : 0;
  // The more entries there are, the shorter the way out: a clip of 0.6 seconds gets 0.3 with one
  // entry and 0.1 with three. The lower limit of 1 avoids a division by zero when the queue was
  // cleared meanwhile.
  const float entries = std::max(1.0f, static_cast<float>(m_qShowSkillName.size()));
  co_yield Seconds(length / (2 * entries));

  // Removed only now, because ShowSkillName takes a queue that isn't empty as a sign that a banner
  // is on show. The queue may have been cleared during the wait.
  if (!m_qShowSkillName.empty()) m_qShowSkillName.pop_front();
  for (const auto& banner : aniSkills)
    if (banner) banner->object().SwitchOn(false);
  if (!m_qShowSkillName.empty()) ShowSkillNames();
}

void ScreenEffect::ShowWpnSkillName(const std::string& name) {
  mlbWpnSkillName->SetText(name);
  AniWpnSkill.Show(true);
  AniWpnSkill->Stop();
  AniWpnSkill->Play(ANI_SKILL_NAME_IN);
  DropCalls("HideWpnSkillName");
  Later("HideWpnSkillName", 1.5f, &ScreenEffect::HideWpnSkillName);
}
// Plays the way out but leaves the banner switched on; HideAll switches it off.
void ScreenEffect::HideWpnSkillName() {
  AniWpnSkill->Play(ANI_SKILL_NAME_OUT);
}

// Plays the first effect with this id. An unknown id does nothing.
void ScreenEffect::PlayConnectCommonEffect(int commonEffectId) {
  for (const auto& effect : mListConnectCommonEff)
    if (effect && effect->CommonEffectId == commonEffectId) return effect->Play();
}

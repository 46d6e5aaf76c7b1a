/*
 * Runs the cut scene of a reward draw and dresses the one in which a single reward is opened. The
 * director pairs its child items with the reward list by position, and each item settles its
 * grade, icon and first look from its reward. A section of the timeline then repeats until a
 * select tap. Without a rising reward the tap leaves the loop at once; with one it starts the rise
 * and leaves the loop when that is over. The tap handler and the routines work together through
 * m_loopSection, m_stopLoopTime and m_checkTime.
 */
#include "game/story/cutscene/GachaDirector.h"

#include "engine/animation/TimelinePlayer.h"
#include "engine/audio/SoundClip.h"
#include "engine/base/Random.h"
#include "engine/effects/Particles.h"
#include "engine/render/SceneLight.h"
#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/SoundManager.h"
#include "game/battle/player/AttachObject.h"
#include "game/battle/unit/Unit.h"
#include "game/data/FSaveData.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/data/WeaponData.h"
#include "game/state/GameInfo.h"

REGISTER_CLASS(GachaItem)
REGISTER_CLASS(GachaDirector)
REGISTER_CLASS(GachaItemOpen)

// Sounds
constexpr int kTapped = 100, kRises = 101, kBurst = 102, kRisen = 103;

using Kind = eREWARDTYPE;

// Plays one sound, and the next behind it.
static void PlayPair(int first, int second, float delay) {
  constexpr auto kFx = SoundManager::eSoundType::FX;
  SoundManager& sounds = SoundManager::Instance();
  const float volume = FSaveData::Instance().GetSEVolume();
  const auto played = delay > 0 ? sounds.PlayDelayedSnd(kFx, delay, first, volume) : sounds.PlaySnd(kFx, first, volume);
  // Both waits count from now, so the second is the first delay plus the clip's length: a delay of
  // 2.05 and a clip of 1.5 seconds start it at 3.55. Without a clip there is no length to count
  // with, and the second sound is left out.
  if (played && played->clip) sounds.PlayDelayedSnd(kFx, delay + played->clip->length(), second, volume);
}

// The start frame is a fraction of the whole sheet: with 4 by 4 tiles, Weapon (13) gives 13 / 16 =
// 0.8125. Dividing as whole numbers would give 0 here.
static void ShowIcon(const Part<Particles>& effect, eGachaParticleIcon icon) {
  effect->startFrame = static_cast<float>(+icon) / static_cast<float>(effect->tilesAcross * effect->tilesDown);
}

static eGachaParticleIcon IconOf(Kind kind, eGachaParticleIcon otherwise) {
  switch (kind) {
    case Kind::WEAPON:
      return eGachaParticleIcon::Weapon;
    case Kind::GEM:
      return eGachaParticleIcon::Jewel;
    case Kind::CARD:
      return eGachaParticleIcon::Supporter;
    case Kind::ITEM:
      return eGachaParticleIcon::Item;
    default:
      return otherwise;
  }
}

// ---- A reward of a draw

static int GradeOf(const RewardData& reward, int otherwise) {
  // A missing table row yields the caller's fallback instead of a null access.
  auto grade = [otherwise](const auto* row) { return row ? row->Grade : otherwise; };
  const GameTable& tables = Tables::Game();
  switch (reward.GetRewardType()) {
    case Kind::WEAPON: {
      // A weapon is found through the owned piece with this UID, the other kinds directly in the
      // tables by Index.
      const auto weapon = GameInfo::Instance().GetWeaponData(reward.UID);
      return weapon ? grade(weapon->TableData) : otherwise;
    }
    case Kind::GEM:
      return grade(tables.FindGem(reward.Index));
    case Kind::CARD:
      return grade(tables.FindCard(reward.Index));
    case Kind::ITEM:
      return grade(tables.FindItem(reward.Index));
    default:
      return otherwise;
  }
}

void GachaItem::Init(const RewardData& rewardData) {
  m_changeGrade = rewardData.ChangeGrade;
  psChange.Show(false);
  m_icon = IconOf(rewardData.GetRewardType(), eGachaParticleIcon::Supporter);
  // The grade held so far is the fallback, so it stays when no row is found.
  m_grade = GradeOf(rewardData, m_grade);

  // One that rises begins with a lesser look.
  const bool seemsRare = m_changeGrade ? m_grade == 4 && Random::Whole(0, 2) == 0 : m_grade == 3;
  // Exactly one look is on. A fixed 3 is rare, a fixed 4 top rare, lower grades normal. A rising 4
  // looks rare if the random number is 0, otherwise normal; a rising 3 starts out normal.
  const bool topRare = m_grade == 4 && !m_changeGrade;
  ShowLook(!seemsRare && !topRare, seemsRare, topRare);
  for (const Part<Particles>* effect : {&psNIcon, &psRIcon, &psURIcon}) ShowIcon(*effect, m_icon);
}

void GachaItem::ShowLook(bool normal, bool rare, bool topRare) {
  psNormal.Show(normal);
  psRare.Show(rare);
  psURare.Show(topRare);
}

void GachaItem::ChangeGrade(float changeDuration) {
  if (!m_changeGrade) return;
  constexpr float kBurstDelay = 2.05f;
  psChange.Show(true);
  PlayPair(kBurst, kRisen, kBurstDelay);
  Run(ChangeNtoR(changeDuration), "ChangeNtoR");
}

Routine GachaItem::ChangeNtoR(float changeDuration) {
  constexpr float kTurns = 0.8f;  // of the whole
  // With the default of 5 seconds the look changes after 4, one second before the director leaves
  // the loop.
  co_yield Seconds(kTurns * changeDuration);
  SoundManager::Instance().PlaySnd(SoundManager::eSoundType::FX, kRisen, FSaveData::Instance().GetSEVolume());
  // Reads the grade that Init stored, so the look now matches the real one; grades other than 3
  // and 4 keep their first look.
  if (m_grade == 3 || m_grade == 4) ShowLook(false, m_grade == 3, m_grade == 4);
  ShowIcon(psRIcon, m_icon);
}

// ---- The draw

void GachaDirector::OnCreated() {
  Base::OnCreated();
  // The order found here decides which item gets which reward in Init.
  for (GachaItem* item : object().BelowAll<GachaItem>(true)) m_listItem.emplace_back(item);
}

void GachaDirector::Init(Unit* owner) {
  Base::Init(owner);
  m_changeGradeItemIndex = -1;
  m_listGrade.clear();
  const std::vector<RewardData>& rewards = GameInfo::Instance().RewardList();
  for (std::size_t i = 0; i < std::min(m_listItem.size(), rewards.size()); ++i) {
    // Only one index is kept: if several rewards rise, the last of them is the one a tap raises.
    if (rewards[i].ChangeGrade) m_changeGradeItemIndex = static_cast<int>(i);
    m_listItem[i]->Init(rewards[i]);
    // Has to follow the item's Init, which works out the grade.
    m_listGrade.push_back(m_listItem[i]->grade());
  }
  m_stopLoopTime = 0;
}

void GachaDirector::Play() {
  Base::Play();
  psTabToNext.Show(false);
  psChangeGrade.Show(false);
}

// Its own clock tells the end: a tap jumps over the rest of the section, and the draw still takes its time.
Routine GachaDirector::EndDirector() {
  bool offered = false;
  while (m_checkTime < m_endTime) {
    m_checkTime += Clock::kStepTime;
    // The exchange lets the prompt appear once. The clock passes loopStartTime again on each
    // round, and a prompt that a tap has hidden must not come back.
    if (m_checkTime >= loopStartTime && !std::exchange(offered, true)) psTabToNext.Show(true);
    // Timeline and counter go back together: in a loop from 4 to 9 seconds, reaching 9 sets both
    // to 4.
    if (m_loopSection && m_checkTime >= loopEndTime) {
      m_timeline->SetTime(loopStartTime);
      m_checkTime = loopStartTime;
    }
    co_yield NextStep();
  }
  End();
}

void GachaDirector::OnFrame() {
  const BaseCustomInput* input = AppMgr::Instance().CustomInput.get();
  if (!input || !input->GetButtonUp(eKeyKind::Select) || m_checkTime < clickStartTime) return;
  if (m_changeGradeItemIndex == -1) {
    // Once the loop has been left, further taps must not throw the timeline back to loopEndTime.
    if (!m_loopSection) return;
    psTabToNext.Show(false);
    StopLoop();
  } else if (m_stopLoopTime == 0) {
    PlayPair(kTapped, kRises, 0);
    psTabToNext.Show(false);
    psChangeGrade.Show(true);
    m_listItem[m_changeGradeItemIndex]->ChangeGrade(changeItemDuration);
    // Set before the routine starts, because that reads its wait from here. Any value above 0 also
    // keeps later taps from starting the rise again.
    m_stopLoopTime = changeItemDuration;
    Run(DelayedStopLoop(), "DelayedStopLoop");
  }
}

Routine GachaDirector::DelayedStopLoop() {
  co_yield Seconds(m_stopLoopTime);
  StopLoop();
}

// Moves the timeline but not m_checkTime: after a stop at 5 in a loop from 4 to 9, the picture
// goes on from 9 and the counter from 5.
void GachaDirector::StopLoop() {
  m_timeline->SetTime(loopEndTime);
  m_loopSection = false;
}

// ---- The opening of one reward

void GachaItemOpen::Init(const RewardData& data) {
  const Kind kind = data.GetRewardType();
  const bool known = kind == Kind::WEAPON || kind == Kind::GEM || kind == Kind::CARD || kind == Kind::ITEM;
  // Other kinds leave the stages and the icon as they are.
  if (known) {
    supporter.Show(kind == Kind::CARD);
    weapon.Show(kind == Kind::WEAPON);
    item.Show(kind == Kind::GEM || kind == Kind::ITEM);
    ShowIcon(psIcon, IconOf(kind, eGachaParticleIcon::Supporter));
  }

  const GameTable& tables = Tables::Game();
  if (kind == Kind::WEAPON) {
    const auto owned = GameInfo::Instance().GetWeaponData(data.UID);
    if (owned && owned->TableData) ShowWeapon(*owned->TableData);
  } else if (kind == Kind::GEM) {
    if (const auto* row = tables.FindGem(data.Index)) ShowPicture(item.get(), "icon", "Icon/Item/" + row->Icon);
  } else if (kind == Kind::ITEM) {
    if (const auto* row = tables.FindItem(data.Index)) ShowPicture(item.get(), "icon", "Icon/Item/" + row->Icon);
  } else if (kind == Kind::CARD) {
    if (const auto* row = tables.FindCard(data.Index))
      ShowPicture(supporter.get(), "card", "Card/" + row->Icon + "_0.png");
  }
}

void GachaItemOpen::ShowWeapon(const GameTable::Weapon::Param& row) {
  struct Hands {
    const Part<SceneObject>&right, &left;
  };
  // Ordered by CharacterID, beginning with 1. Characters with a single bone name it for both
  // hands.
  const Hands hands[] = {{veyra, veyra},     {nadrelR, nadrelL}, {pendraR, pendraL}, {wessaR, wessaL},
                         {tiverne, tiverne}, {queltaR, queltaL}, {ferrow, ferrow},   {dalva, dalva},
                         {zorrelR, zorrelL}, {halviR, halviL},   {tomiraR, tomiraL}, {peluneR, peluneL},
                         {SovethR, SovethL}};
  constexpr int kDroneOwner = 8;
  m_weapon.Make(row, ShownWeapon::Glow::SubWeapons);
  // The 13 entries admit IDs 1 to 13. ID 8 takes hands[7], the dalva bones, and is also the one
  // that gets dalvaDrone.
  const bool known = row.CharacterID >= 1 && row.CharacterID <= static_cast<int>(std::size(hands));
  if (!known) return m_weapon.Place(nullptr, nullptr, nullptr);
  const Hands& hers = hands[row.CharacterID - 1];
  m_weapon.Place(hers.right.get(), hers.left.get(), row.CharacterID == kDroneOwner ? dalvaDrone.get() : nullptr);
}

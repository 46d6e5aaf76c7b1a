/*
 * Draws an arena battle from the state of its fighters and passes the player's commands on to
 * WorldPVP or the current fighter. Health and skill points are reread from the fighter at each
 * announced change, on the side that SideOf picks. InitComponent fills both teams and puts their
 * rows to rest; Renewal then raises the current pair and clears the last result. The cheer gauge
 * is kept by the panel itself and grows with the fixed step.
 */
#include "game/modes/arena/UIArenaPlayPanel.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Clock.h"
#include "game/battle/buffs/BattleOptionOwners.h"
#include "game/battle/player/Player.h"
#include "game/data/BattleConfig.h"
#include "game/data/CardData.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Items.h"
#include "game/data/Tables.h"
#include "game/data/TeamData.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Texts.h"

REGISTER_CLASS(sCharInfo)
REGISTER_CLASS(sUITeamInfo)
REGISTER_CLASS(UIArenaPlayPanel)

constexpr int kGiveUp = 3174, kGiveUpFriendMatch = 3222;  // texts
constexpr float kBannerTime = 1;                          // seconds that a skill's name stays
constexpr Colour kWhite{1, 1, 1, 1}, kGrey{0.356f, 0.356f, 0.356f, 1}, kFaded{1, 1, 1, 0.3f};

// ---- A team's row

void sCharInfo::Init(Player* player, bool isPlayer) {
  if (player) UserCharSlot->UpdateArenaTeamSlot(0, player->charData(), false, true);
  // The background of a resting fighter is shifted, to x = -14 on the player's side and 14 on the
  // opponent's. Select brings it back to the origin.
  mBgBackPos = {isPlayer ? -14.f : 14.f, 0, 0};
  SpeakObj->SwitchOn(false);
  // An empty place is scaled to 0 and so can't be seen. Rest also switches the defeat mark off, so
  // the check for a beaten fighter has to come after it.
  Rest(player ? 0.5f : 0);
  if (player && player->curHp() <= 0) DefeatObj->SwitchOn(true);
}

void sCharInfo::Rest(float scale) {
  object().SetLocalScale({scale, scale, scale});
  LbNumber->colour = kGrey;
  BgObj->SetLocalPosition(mBgBackPos);
  DefeatObj->SwitchOn(false);
  SelectObj->SwitchOn(false);
}

// Raises one fighter from 0.5 to 0.7 of full size, but doesn't put the previous one to rest. That
// is done by Init, which Fill calls for the whole row, so Fill has to run before another fighter
// is selected.
void sCharInfo::Select() {
  object().SetLocalScale({0.7f, 0.7f, 0.7f});
  LbNumber->colour = kWhite;
  BgObj->SetLocalPosition({});
  SelectObj->SwitchOn(true);
}

// ---- A side

void sUITeamInfo::Fill(int level, const std::string& name, const std::vector<Ref<Player>>& players, bool isPlayer) {
  // Read at the first fill and kept, since ShowSkillName picks its clips by position.
  if (ListAniName.empty()) ListAniName = AniSkillName->Names();
  IconSupporterObj->SwitchOn(false);
  IconWeaponObj->SwitchOn(false);
  FLocalizeString::SetLabel(LbUserRank, std::to_string(level));
  FLocalizeString::SetLabel(LbUserName, name);
  // Goes through the places and not the fighters. With three places and two fighters the third
  // gets null and is emptied; fighters beyond the last place aren't shown.
  for (std::size_t i = 0; i < CharInfos.size(); ++i)
    CharInfos[i]->Init(i < players.size() ? players[i].get() : nullptr, isPlayer);
}

static float ShareOfHp(const Player& player) {
  return player.maxHp() > 0 ? player.curHp() / player.maxHp() : 0;
}

void sUITeamInfo::ShowDanger(const Player& player) {
  // A share exactly at the limit is danger already. Sprite and mark are set in both cases, so
  // healing takes the warning away again.
  const bool danger = ShareOfHp(player) <= Tables::Battle().DangerHpRatio;
  HpGaugeUnit->kGaugeSpr->sprite = danger ? "gauge_hp_1" : "gauge_hp";
  SprHpDanger.Show(danger);
}

void sUITeamInfo::ShowHp(const Player& player) {
  // The change is measured against what the gauge holds, so one method serves blows and healing,
  // and a repeated call changes nothing. With the gauge at 500 and the fighter at 420.7, now is
  // 420, change is -80 and 80 is subtracted.
  const int now = static_cast<int>(player.curHp()), change = now - HpGaugeUnit->Now();
  if (change > 0) HpGaugeUnit->Add(change);
  if (change < 0) HpGaugeUnit->Sub(-change);
  FLocalizeString::SetLabel(LbHp, FLocalizeString::Filled("{0}/{1}", {now, static_cast<int>(player.maxHp())}));
  ShowDanger(player);
}

static int WeaponCost(const Player& player) {
  const std::shared_ptr<BOWeapon>& weapon = player.boWeapon();
  // 0 stands for no weapon or no table row. ShowSp takes a cost of 0 as nothing to use.
  return weapon && weapon->data() && weapon->data()->TableData ? weapon->data()->TableData->UseSP : 0;
}

// A bubble is a share of what the ultimate skill costs.
void sUITeamInfo::ShowSp(const Player& player) {
  const float whole = Tables::Battle().USUseSP, sp = player.curSp();
  const float bubble = whole / static_cast<float>(std::max<std::size_t>(SpBubbles.size(), 1));
  // With a whole of 100 and four bubbles, a bubble is 25: 60 points make 2.4, so two are full and
  // the third is filled to 0.4. The bounds keep negative points at 0 and surplus points at the
  // number of bubbles.
  const auto full = std::min(static_cast<std::size_t>(std::max(0.0f, sp / bubble)), SpBubbles.size());
  const int cost = WeaponCost(player);
  const bool usable = cost > 0 && static_cast<float>(cost) <= sp;

  // All glow in the same rhythm.
  const bool glows = usable && std::any_of(SpBubbles.begin(), SpBubbles.begin() + static_cast<long>(full),
                                           [](const auto& each) { return !each->OnPossibleSkill(); });
  // Runs when a full bubble doesn't glow yet. The earlier ones that do are switched off and on,
  // which restarts their effect together with the new one. The last full bubble is left to On
  // below: with three full, 0 and 1 are restarted. Writing i + 1 < full also keeps the loop from
  // running when none is full.
  for (std::size_t i = 0; glows && i + 1 < full; ++i) {
    SpBubbles[i]->psPossibleSkill->SwitchOn(false);
    SpBubbles[i]->psPossibleSkill->SwitchOn(SpBubbles[i]->OnPossibleSkill());
  }
  for (std::size_t i = 0; i < full; ++i) SpBubbles[i]->On(usable, sp >= whole);
  // The bubble after the last full one shows the remainder. When all are full there is none, hence
  // the check.
  if (full < SpBubbles.size()) SpBubbles[full]->Fill(sp / bubble - static_cast<float>(full), true);
  EffMaxSp->SwitchOn(sp >= whole);
}

void sUITeamInfo::EmptySp() {
  for (const Part<UIPlayerSpBubble>& bubble : SpBubbles) bubble->Init();
}

void sUITeamInfo::HideSkillName() {
  constexpr float kUnseen = 0.01f;
  // The banner is made almost transparent while its objects stay switched on. ShowSkillName's
  // clips bring it back.
  SprSkillName->colour.a = LbSkillName->colour.a = LbCharSkillName->colour.a = kUnseen;
  CrSkillName = {};
}

// Plays the showing clip, lets the name stand, then plays the hiding clip. It waits for that
// clip's full length before HideSkillName, which would otherwise cut it short.
Routine sUITeamInfo::ShowSkillName() {
  if (ListAniName.size() < 2) co_return;
  AniSkillName->Play(ListAniName[0]);
  co_yield Seconds(kBannerTime);
  AniSkillName->Play(ListAniName[1]);
  co_yield Seconds(AniSkillName->Length(ListAniName[1]));
  HideSkillName();
}

// ---- The panel, at the beginning of each bout

void UIArenaPlayPanel::OnCreated() {
  Base::OnCreated();
  // Null when the current world is no arena, so the methods that need it check it first.
  mWorldPVP = dynamic_cast<WorldPVP*>(World::Current());
  TabGameSpeed->EventCallBack = Bound(this, &UIArenaPlayPanel::OnTabGameSpeed);
  ToggleAutoSupporter->EventCallBack = Bound(this, &UIArenaPlayPanel::OnToggleAuto);
}

void UIArenaPlayPanel::InitComponent() {
  Base::InitComponent();
  if (!mWorldPVP) return;
  GameInfo& info = GameInfo::Instance();
  const bool counts = !mWorldPVP->IsFriendPVP;  // friends fight without them
  SprAtkBuff.Show(counts && info.ArenaATK_Buff_Flag);
  SprDefBuff.Show(counts && info.ArenaDEF_Buff_Flag);
  for (const Part<sUITeamInfo>& side : {PlayerTeamInfo, OpponentTeamInfo}) {
    side->EmptySp();
    side->HideSkillName();
  }
  const TeamData& opponent = info.MatchTeam();
  PlayerTeamInfo->Fill(info.UserData().Level, info.UserData().NickName, mWorldPVP->PlayerChars, true);
  OpponentTeamInfo->Fill(opponent.UserLv, opponent.UserNickName, mWorldPVP->OpponentChars, false);
  // Goes through OnTabGameSpeed, which gives the stored speed to the world. The event is Click
  // because that callback refuses Enable.
  TabGameSpeed->SetTab(info.PVPGameSpeedType, SelectEvent::Click);
}

void UIArenaPlayPanel::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!mWorldPVP) return;
  // The supporter is hidden first. SetCurrentChar shows it again if the player's fighter has one
  // with an active skill.
  ShowSupporter(false);
  SetCurrentChar(*PlayerTeamInfo, mWorldPVP->GetCurrentPlayerTeamCharOrNull(), mWorldPVP->CurPlayerCharIndex);
  SetCurrentChar(*OpponentTeamInfo, mWorldPVP->GetCurrentOpponentTeamCharOrNull(), mWorldPVP->CurOpponentCharIndex);
  HideBattleResult();
}

void UIArenaPlayPanel::SetCurrentChar(sUITeamInfo& side, Player* player, int index) {
  if (!player) return;
  if (index < static_cast<int>(side.CharInfos.size())) side.CharInfos[index]->Select();
  // The gauge is set outright before ShowHp, which then measures from this fighter's health and
  // not from that of the one before.
  side.HpGaugeUnit->InitUIGaugeUnit(static_cast<int>(player->curHp()), static_cast<int>(player->maxHp()));
  side.ShowHp(*player);
  side.ShowSp(*player);

  const std::shared_ptr<BOWeapon>& weapon = player->boWeapon();
  const auto* weaponRow = weapon && weapon->data() ? weapon->data()->TableData : nullptr;
  // Without a row the picture is cleared, and ShowSkillName takes an empty picture as the sign to
  // leave out the icon.
  side.TexWeapon->texture = weaponRow ? LoadIcon("Set/Set_" + weaponRow->Icon) : nullptr;

  const std::shared_ptr<BOSupporter>& supporter = player->boSupporter();
  const auto* card = supporter && supporter->data() ? supporter->data()->TableData : nullptr;
  side.TexSupporter->texture = card ? LoadIcon("Item/" + card->Icon + ".png") : nullptr;
  // What follows is about the panel's own supporter button, which belongs to the player's side.
  // For an opponent, or a supporter without an active skill, it is left alone.
  if (!card || player->OpponentPlayer || !supporter->HasActiveSkill()) return;
  ShowSupporter(true);
  // Has to follow ShowSupporter, which hides the cooldown sprite. This shows it again if there is
  // time left.
  UpdateSupporterCoolTime(player->CurSupporterCoolTime, static_cast<float>(card->CoolTime));
  TexSupporter->texture = side.TexSupporter->texture;
}

// ---- The battle

void UIArenaPlayPanel::UpdateTimer(float remainTime) {
  // The fraction is cut off: 95.8 becomes 95 and reads 01:35.
  const int seconds = static_cast<int>(remainTime);
  FLocalizeString::SetLabel(LbRemainTime, FLocalizeString::Filled("{0:D2}:{1:D2}", {seconds / 60, seconds % 60}));
}

void UIArenaPlayPanel::ShowBattleResult(bool win) {
  // A cheer that is still playing is ended, so that it doesn't run on beside the result.
  AniCheer->Stop();
  AniCheer.Show(false);
  (win ? AniBattleWin : AniBattleDefeat).Show(true);
}

void UIArenaPlayPanel::HideBattleResult() {
  AniBattleWin.Show(false);
  AniBattleDefeat.Show(false);
}

bool UIArenaPlayPanel::ShowsBattleResult() const {
  // The animations' own switches are the only record of a result being shown. BoutGoesOn asks for
  // it, so HideBattleResult also has a part in giving the player control again.
  return AniBattleWin->object().ownSwitch() || AniBattleDefeat->object().ownSwitch();
}

// ---- The fighters

sUITeamInfo& UIArenaPlayPanel::SideOf(const Player& player) const {
  return player.OpponentPlayer ? *OpponentTeamInfo : *PlayerTeamInfo;
}

void UIArenaPlayPanel::AddPlayerHp(Player* player) {
  if (player) SideOf(*player).ShowHp(*player);
}
void UIArenaPlayPanel::SubPlayerHp(Player* player) {
  if (player) SideOf(*player).ShowHp(*player);
}
void UIArenaPlayPanel::AddPlayerSp(Player* player) {
  if (player) SideOf(*player).ShowSp(*player);
}
void UIArenaPlayPanel::SubPlayerSp(Player* player, float) {
  if (!player) return;
  // ShowSp touches the full bubbles and the one after them. If four were full and one is left, the
  // last two would stay full without being emptied first.
  SideOf(*player).EmptySp();
  SideOf(*player).ShowSp(*player);
}

void UIArenaPlayPanel::ShowSkillName(Player* player, const std::string& name, eSkillNameType skillNameType) {
  if (!player || name.empty() || !Live()) return;
  sUITeamInfo& side = SideOf(*player);
  const bool weapon = skillNameType == eSkillNameType::Weapon, supporter = skillNameType == eSkillNameType::Supporter;
  // Any type other than weapon and supporter is treated as the fighter's own skill and gets the
  // other label.
  const bool own = !weapon && !supporter;
  side.LbCharSkillName.Show(own);
  side.LbSkillName.Show(!own);
  FLocalizeString::SetLabel(own ? side.LbCharSkillName : side.LbSkillName, name);
  side.IconSupporterObj->SwitchOn(supporter && side.TexSupporter->texture);
  side.IconWeaponObj->SwitchOn(weapon && side.TexWeapon->texture);
  side.SprSkillName->colour = weapon ? WPN_SKILL_NAME_COLOR : supporter ? SUPPORTER_NAME_COLOR : CHAR_SKILL_NAME_COLOR;
  // A banner that is still running is stopped first, or its routine would reach HideSkillName
  // while the new name stands.
  Component::Halt(side.CrSkillName);
  side.Run(side.ShowSkillName(), side.CrSkillName);
}

// ---- Cheering: the gauge fills with time and with each blow that the player's fighter takes

void UIArenaPlayPanel::InitCheer() {
  // Also runs after each cheer. The fill goes to 0 even if CheerInitGauge is higher; the next
  // fixed step brings it in line, and being below 1 it sets the gauge charging again.
  SprCheer->colour = LbCheer->colour = kFaded;
  SprCheerGauge->fill = 0;
  FLocalizeString::SetLabel(LbCheerGauge, "0%");
  EffCheer->SwitchOn(false);
  mCurCheerGauge = Tables::Battle().CheerInitGauge;
}

void UIArenaPlayPanel::AddToCheer(float add) {
  mCurCheerGauge = std::clamp(mCurCheerGauge + add, 0.0f, Tables::Battle().CheerMaxGauge);
}
void UIArenaPlayPanel::AddCheerUp() {
  // The rate comes on top of 1, so 0.2 turns a gain of 10 into 12.
  AddToCheer(Tables::Battle().CheerAddGauge * (1 + AddCheerRate));
}

void UIArenaPlayPanel::OnFixedStep() {
  const BattleConfig& config = Tables::Battle();
  // The fill doubles as the state. Below 1 the gauge charges; once it is full, the next step
  // lights it up, and the switch of EffCheer keeps that from being repeated.
  if (SprCheerGauge->fill < 1) {
    const float seconds = config.CheerRegenGauge * (1 + AddCheerRegenRate);
    // A full charge is spread over the seconds: a maximum of 100 in 20 seconds, with a step of
    // 0.02 at scale 1, adds 0.1. The clock's scale makes the gauge keep pace with the game's
    // speed.
    AddToCheer(config.CheerMaxGauge / seconds * Clock::kStepTime * Clock::Scale());
    SprCheerGauge->fill = mCurCheerGauge / config.CheerMaxGauge;
    const int percent = static_cast<int>(SprCheerGauge->fill * 100);
    FLocalizeString::SetLabel(LbCheerGauge, std::to_string(percent) + "%");
  } else if (!EffCheer->ownSwitch()) {
    SprCheer->colour = LbCheer->colour = kWhite;
    SprCheerGauge->fill = 1;
    FLocalizeString::SetLabel(LbCheerGauge, "");
    EffCheer->SwitchOn(true);
  }
}

// Between the last blow and the next bout the player has no say.
bool UIArenaPlayPanel::BoutGoesOn() const {
  return mWorldPVP && !mWorldPVP->IsEndGame && !mWorldPVP->ProcessingEnd && !mWorldPVP->IsAnyPlayerDead &&
         !ShowsBattleResult();
}

void UIArenaPlayPanel::OnBtnCheer() {
  if (!BoutGoesOn() || SprCheerGauge->fill < 1) return;
  // The world can refuse the cheer. The gauge then stays full and the player can try again.
  if (!mWorldPVP->StartCheer(*PlayerTeamInfo, LbCheerBuff)) return;
  AniCheer.Show(true);
  AniCheer->Play(0);
  InitCheer();
}

// ---- The supporter

void UIArenaPlayPanel::ShowSupporter(bool show) {
  const bool automatic = GameInfo::Instance().PVPAutoSupporter;
  SprSupporterSpeak.Show(false);
  // The toggle's position 0 means automatic, which OnToggleAuto reads by the same rule.
  ToggleAutoSupporter->SetToggle(automatic ? 0 : 1, SelectEvent::Enable);
  SprAutoSupporter.Show(automatic);
  SprCoolTime.Show(!show);
  SupporterObj->SwitchOn(show);
}

void UIArenaPlayPanel::UpdateSupporterCoolTime(float coolTime, float maxCoolTime) {
  const bool cools = coolTime > 0;
  SprCoolTime.Show(cools);
  // Divides only while time is left. With 3 of 12 seconds to go the fill is 0.25 and the label
  // reads 3.
  SprCoolTime->fill = cools ? coolTime / maxCoolTime : 0;
  FLocalizeString::SetLabel(LbCoolTime, cools ? FLocalizeString::Filled("{0:F0}", {coolTime}) : "");
}

void UIArenaPlayPanel::SupporterSpeak(float duration) {
  SprSupporterSpeak.Show(true);
  // Drops the timer of an earlier speech, which would otherwise hide this one too soon.
  DropCalls("HideSupporterSpeak");
  Later("HideSupporterSpeak", duration, [this] { SprSupporterSpeak.Show(false); });
}

void UIArenaPlayPanel::OnBtnSupporter() {
  Player* player = BoutGoesOn() ? mWorldPVP->GetCurrentPlayerTeamCharOrNull() : nullptr;
  if (!player || !player->isGrounded || player->isPause()) return;
  const std::shared_ptr<BOSupporter>& supporter = player->boSupporter();
  // UseSupporterActiveSkill stands last because it acts and doesn't merely ask. The name is shown
  // only if it succeeds.
  if (!supporter || !supporter->HasActiveSkill() || !player->UseSupporterActiveSkill()) return;
  ShowSkillName(player, Text(supporter->data()->TableData->Name), eSkillNameType::Supporter);
}

bool UIArenaPlayPanel::OnToggleAuto(int select, SelectEvent) {
  GameInfo::Instance().PVPAutoSupporter = select == 0;
  SprAutoSupporter.Show(select == 0);
  return true;
}

// ---- Speed, and giving up

bool UIArenaPlayPanel::OnTabGameSpeed(int nSelect, SelectEvent type) {
  const std::vector<float>& speeds = Tables::Battle().ArenaGameSpeed;
  // The index picks from the configured speeds, so one outside them is refused, and the stored
  // choice and the world's speed stay as they were.
  if (type == SelectEvent::Enable || nSelect < 0 || nSelect >= static_cast<int>(speeds.size())) return false;
  GameInfo::Instance().PVPGameSpeedType = nSelect;
  if (mWorldPVP) mWorldPVP->SetGameSpeed(speeds[nSelect]);
  return true;
}

void UIArenaPlayPanel::OnBtnSurrender() {
  if (!mWorldPVP) return;
  // The world is what gets called on OK; the panel only asks the question.
  MessagePopup::OKCANCEL(eTEXTID::OK, Text(mWorldPVP->IsFriendPVP ? kGiveUpFriendMatch : kGiveUp),
                         Bound(mWorldPVP.get(), &WorldPVP::Surrender));
}

/*
 * Shows how an arena battle ended, read from the WorldPVP that is still current, and leads back to
 * the lobby. A friendly match takes a short path that switches one of two objects on; other
 * battles reset all three looks and then fill one of them, a promotion before a plain success or
 * defeat. Each look ends in PlayUIAni, which starts its clip and a routine that waits for it and
 * may open the grade-up popup. PossibleToInput joins the two ends: the routine lowers it, and
 * OnBtnClose obeys it.
 */
#include "game/modes/arena/UIArenaResultPopup.h"

#include "game/app/BaseCustomInput.h"
#include "game/app/SoundManager.h"
#include "game/battle/player/Player.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/UserBattleData.h"
#include "game/data/UserData.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleEnums.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/Texts.h"

using Promotion = WorldPVP::ePromoteState;

REGISTER_CLASS(sResultInfo)
REGISTER_CLASS(UIArenaResultPopup)

// ---- What is shown

// Places of the team without a fighter stay empty.
static void ClearEmptyPlaces(const std::vector<Part<TextureView>>& pictures, const std::vector<Ref<Player>>& fighters) {
  // A fighter can be missing in two ways: the team is shorter than the row of pictures, or its
  // entry is null. The size is tested first, so no entry past the end is read. With three pictures
  // and the fighters {A, null}, the second and third lose their texture and the first is left as
  // it is.
  for (std::size_t i = 0; i < pictures.size(); ++i)
    if (i >= fighters.size() || !fighters[i]) pictures[i]->texture = nullptr;
}

// Brings a look back to neutral, because the functions that fill it mostly switch on what they
// need: ShowSuccess shows the new record but has no branch to hide it again.
void sResultInfo::Init(const std::vector<Ref<Player>>& fighters) {
  for (const auto& icon : SprResultIcon) icon.Show(false);
  ClearEmptyPlaces(TexRender, fighters);
  WinObj->SwitchOn(false);
  DefeatObj->SwitchOn(false);
  AniNewRecord->Stop();
  AniNewRecord.Show(false);
}

void UIArenaResultPopup::InitComponent() {
  // The cast gives null when there is no world or one of another kind; nothing is filled in then.
  const auto* world = dynamic_cast<WorldPVP*>(World::Current());
  if (!world) return;
  if (world->IsFriendPVP) return ShowFriendPVP(*world);
  for (const auto& look : {ResultSuccess, ResultDefeat, ResultPromotion}) {
    look->Init(world->PlayerChars);
    look.Show(false);
  }
  // WaitInput may have lowered this at an earlier showing, and OnBtnClose would then refuse to
  // leave.
  PossibleToInput = true;
  // A promotion state outranks the plain result: ShowPromotion covers won and lost fights alike
  // and reads Result itself.
  if (world->PromoteState != Promotion::None)
    ShowPromotion(*world);
  else
    world->Result != 0 ? ShowSuccess(*world) : ShowDefeat(*world);
}

void UIArenaResultPopup::ShowFriendPVP(const WorldPVP& world) {
  ClearEmptyPlaces(TexFriendPVPSuccess, world.PlayerChars);
  ClearEmptyPlaces(TexFriendPVPLose, world.PlayerChars);
  FriendPVPSuccess->SwitchOn(world.Result != 0);
  FriendPVPLose->SwitchOn(world.Result == 0);
}

static void PlayJingle(bool won) {
  constexpr int kWon = 3000, kLost = 3001;
  SoundManager::Instance().PlaySnd(SoundManager::eSoundType::FX, won ? kWon : kLost, 1);
}

static void ShowGradeIcon(const sResultInfo& info, const WorldPVP& world) {
  // Without a grade row the icon keeps the sprite it had.
  if (world.ParamCurrentGrade) info.SprGrade->sprite = world.ParamCurrentGrade->Icon;
}

// Without a server no series stands before a new grade: the points alone bring it.
void UIArenaResultPopup::ShowSuccess(const WorldPVP& world) {
  constexpr int kVictory = 1442, kInRow = 1497;
  const sResultInfo& info = *ResultSuccess;
  if (world.IsNewRecord) {
    info.AniNewRecord.Show(true);
    info.AniNewRecord->Play(0);
  }
  FLocalizeString::SetLabel(info.LbStreak, kInRow, {world.StreakCount});
  FLocalizeString::SetLabel(info.LbResult, kVictory);
  ShowGradeIcon(info, world);
  SetGradeAndCoin(world, info);
  PlayJingle(true);
  // The grade-up popup follows only a rise: a row of Grade 3 against a CurrentGrade of 2 opens it,
  // 3 against 3 doesn't, and neither does a missing row.
  PlayUIAni(info, world.ParamCurrentGrade && world.ParamCurrentGrade->Grade > world.CurrentGrade);
}

void UIArenaResultPopup::ShowDefeat(const WorldPVP& world) {
  constexpr int kDefeat = 1477;
  FLocalizeString::SetLabel(ResultDefeat->LbResult, kDefeat);
  ShowGradeIcon(*ResultDefeat, world);
  SetGradeAndCoin(world, *ResultDefeat);
  PlayJingle(false);
  PlayUIAni(*ResultDefeat, false);
}

void UIArenaResultPopup::ShowPromotion(const WorldPVP& world) {
  constexpr int kFightWon = 1478, kFightLost = 1479;
  const sResultInfo& info = *ResultPromotion;
  const bool won = world.Result != 0;
  PlayJingle(won);
  FLocalizeString::SetLabel(info.LbResult, won ? kFightWon : kFightLost);
  info.WinObj->SwitchOn(won);
  info.DefeatObj->SwitchOn(!won);
  ShowGradeIcon(info, world);
  SetGradeAndCoin(world, info);
  ShowSeries(info);
  // Only the state Promotion opens the grade-up popup; during the rest of a series the look is
  // shown alone.
  PlayUIAni(info, world.PromoteState == Promotion::Promotion);
}

// The best of three: what was lost behind its decision doesn't count.
void UIArenaResultPopup::ShowSeries(const sResultInfo& info) {
  constexpr int kDecides = 2;
  int wins = 0, losses = 0;
  const std::vector<eArenaGradeUpFlag> fights = GameSupport::IsArenaGradeUpWinLoseFlags();
  // The shorter of the two lengths bounds the loop, so neither a surplus flag nor a surplus icon
  // is touched.
  for (std::size_t i = 0; i < std::min(fights.size(), info.SprResultIcon.size()); ++i) {
    const bool won = fights[i] == eArenaGradeUpFlag::WIN;
    // After LOSE, LOSE the losses stand at 2, so a third LOSE counts as neither won nor lost and
    // its icon is hidden. The same happens to the LOSE in WIN, WIN, LOSE. A flag that is neither
    // WIN nor LOSE hides its icon too.
    const bool lost = fights[i] == eArenaGradeUpFlag::LOSE && wins < kDecides && losses < kDecides;
    wins += won;
    losses += lost;
    info.SprResultIcon[i].Show(won || lost);
    info.SprResultIcon[i]->sprite = won ? "Arena_Slot_01" : "Arena_Slot_02";
  }
}

// ---- Points and coins

static void ShowChange(const Part<TextLabel>& label, std::int64_t change, const char* format) {
  // The colour is a text with a place for the number. A change of 5 becomes a green "+5", 0
  // becomes a white "-", and a negative one is red with no sign added here.
  const eTEXTID colour = change > 0   ? eTEXTID::GREEN_TEXT_COLOR
                         : change < 0 ? eTEXTID::RED_TEXT_COLOR
                                      : eTEXTID::WHITE_TEXT_COLOR;
  const std::string number = change == 0 ? "-" : FLocalizeString::Filled(format, {change});
  FLocalizeString::SetLabel(label, +colour, {change > 0 ? "+" + number : number});
}

void UIArenaResultPopup::SetGradeAndCoin(const WorldPVP& world, const sResultInfo& info) {
  const GameInfo& account = GameInfo::Instance();
  // LbGrade speaks for the whole group of points: a look without it gets neither the change nor
  // the buff mark, while coins are written for each look.
  if (info.LbGrade) {
    FLocalizeString::SetLabel(info.LbGrade, "{0:N0}", {GameInfo::Instance().UserBattleData().Now_Score});
    ShowChange(info.LbGradeAdd, world.AddGrade, "{0:N0}");
    // Either of the two buffs, attack or defence, is enough for the one mark; coins have a flag of
    // their own.
    info.SprScoreBuff.Show(account.ArenaATK_Buff_Flag || account.ArenaDEF_Buff_Flag);
  }
  FLocalizeString::SetLabel(info.LbCoin, "{0:N0}", {GameInfo::Instance().UserData().Goods[+eGOODSTYPE::BATTLECOIN]});
  ShowChange(info.LbCoinAdd, world.AddCoin, "{0}");
  info.SprCoinBuff.Show(account.ArenaGold_Buff_Flag);
}

// ---- The show, and the way out

void UIArenaResultPopup::PlayUIAni(const sResultInfo& info, bool showPromotionPopup) {
  // InitComponent hid the looks, and the chosen one is switched on only here, once its labels are
  // filled.
  info.object().SwitchOn(true);
  ScreenClips* clips = UIAni();
  if (clips) clips->Play(info.AniName);
  // The routine is started even without clips, with a wait of 0, because it also opens the
  // grade-up popup.
  Run(WaitInput(clips ? clips->Length(info.AniName) : 0, showPromotionPopup), "WaitInput");
}

Routine UIArenaResultPopup::WaitInput(float seconds, bool showPromotionPopup) {
  co_yield Seconds(seconds);
  if (!showPromotionPopup || !_manager) co_return;
  const FComponent* popup = _manager->ShowUI("ArenaGradeUpPopup", true);
  if (!popup) co_return;
  // Leaving is blocked only once the popup has really come up; had ShowUI returned null, the
  // player could still go back to the lobby.
  PossibleToInput = false;
  const float opening = popup->GetOpenAniTime();
  co_yield Seconds(opening);
}

void UIArenaResultPopup::OnFrame() {
  // The back key counts only when no clip plays; the button calls OnBtnClose directly and skips
  // this test.
  if (!IsPlayAnimtion() && BaseCustomInput::WentBack()) OnBtnClose();
}

void UIArenaResultPopup::OnBtnClose() {
  auto* world = dynamic_cast<WorldPVP*>(World::Current());
  // The button, the back key and OnClickClose all end here, so this one test of the flag holds for
  // each way out.
  if (world && PossibleToInput) world->ToLobby();
}

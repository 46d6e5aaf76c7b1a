/*
 * Ends an arena battle, films the player's team for the result and settles the numbers that the
 * result popup shows. EndBattle chooses Result, which is 0 without a winner and otherwise the
 * winner's slot plus one; Report, the voice and the popup's figures build on it. From Report three
 * ways lead to OpenResult: a test scene goes there at once, a friendly battle answers itself, and
 * a ranked one sends its report and waits for ShowBattleResult to be called back.
 */
#include "engine/render/SceneCamera.h"
#include "engine/scene/Clock.h"
#include "game/app/Layers.h"
#include "game/battle/actions/ActionSystem.h"
#include "game/battle/player/Player.h"
#include "game/battle/unit/AniEvent.h"
#include "game/battle/world/InGameCamera.h"
#include "game/data/GameTable_Arena.h"
#include "game/data/Tables.h"
#include "game/data/UserBattleData.h"
#include "game/modes/arena/WorldPVP.h"
#include "game/net/records/ArenaRecords.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/BuffDebuffIcons.h"
#include "game/ui/framework/MessagePopup.h"

constexpr int kTestStreak = 324;         // what developers see
constexpr float kRoomForWeapons = 1.6f;  // who celebrates raises hers; the pictures of the result are as much larger

// All of the player's team stand before the cameras: they celebrate, or sway.
void WorldPVP::EndBattle(bool won) {
  IsEndGame = ProcessingEnd = true;
  MessagePopup::ClosePopup();  // it asked whether to give up
  Clock::SetScale(1);
  HideUI("ArenaPlayPanel");
  Halt(mCrTimer);
  // The fighters are moved to the layers of their slots below, so the battle camera must drop
  // those layers too, or the posing team would also appear in the arena.
  InGameCamera->ExcludCullingMask(+eLayer::Player);
  InGameCamera->ExcludCullingMask(+eLayer::Enemy);
  for (int layer : mPlayerCharsRenderTexLayer) InGameCamera->ExcludCullingMask(layer);

  Result = 0;
  for (std::size_t slot = 0; slot < PlayerChars.size(); ++slot) {
    if (const Ref<::Player>& opponent = OpponentChars[slot]) opponent->actionSystem()->CancelCurrentAction();
    // Done before the test for an empty slot, so that the picture of an empty slot goes dark as
    // well. There may be fewer pictures than fighters, hence the check of the size.
    if (slot < CamRenderTex.size() && CamRenderTex[slot]) CamRenderTex[slot]->object().SwitchOn(false);
    if (!PlayerChars[slot]) continue;
    ::Player& fighter = *PlayerChars[slot];
    fighter.object().SetLayer(mPlayerCharsRenderTexLayer[slot]);
    fighter.actionSystem()->CancelCurrentAction();
    fighter.Activate();
    fighter.SetKinematicRigidBody(true, false);
    // Each fighter gets the same spot, the origin; the layer of her slot is what tells her from
    // the others.
    fighter.SetInitialPosition({}, Euler({0, 180, 0}));
    FilmResult(slot, won);
    if (slot < CamRenderTex.size() && CamRenderTex[slot]) CamRenderTex[slot]->size *= kRoomForWeapons;
    fighter.EnableBoneFace();
    fighter.uiBuffDebuffIcon()->End();
    fighter.PlayAniImmediate(won ? eAnimation::ArenaWin : eAnimation::Stun);
    // The first fighter still alive wins the pose: if slot 0 has fallen and slot 1 lives, Result
    // is 2. On a defeat it stays 0.
    if (won && Result == 0 && fighter.curHp() > 0) Result = static_cast<int>(slot) + 1;
  }
  Report();
}

void WorldPVP::FilmResult(std::size_t slot, bool won) {
  ::Player& fighter = *PlayerChars[slot];
  switch (fighter.tableId()) {
    case 8:  // she floats
      return Film(slot, fighter, {0, 1.3f, 1.5f}, 180);
    case 10:
    case 12:
      return Film(slot, fighter, {0.3f, 1.1f, 1}, -165);
    default:
      if (won) return Film(slot, fighter, {slot == 2 ? 0.1f : 0, 1.1f, 1}, 180);
      Film(slot, fighter, {2.5f, 1.1f, 1}, -110);
  }
}

void WorldPVP::Report() {
  if (AsTestScene) {
    ParamCurrentGrade = ParamBeforeGrade;
    if (Result > 0) StreakCount = kTestStreak;
    IsNewRecord = Result > 0;
    return OpenResult();
  }
  if (IsFriendPVP) return ShowBattleResult(0, nullptr);
  // The time goes out in whole thousandths: 83.5 becomes 83500.
  GameInfo::Instance().Send_ReqArenaGameEnd(static_cast<std::uint8_t>(Result),
                                            static_cast<std::uint32_t>(TotalGameTime * 1000), IsFriendPVP,
                                            Bound(this, &WorldPVP::ShowBattleResult));
  LeaveUnlessAnswered();
}

// Also the answer to the report: the account has taken its reply already. The server inside the game sends none.
void WorldPVP::ShowBattleResult(int result, const PktMsgType* pkt) {
  // No packet at all counts as a good answer, which is how Report settles a friendly battle. An
  // error or a packet of another type changes nothing, and mbAnswered stays as it was.
  if (result != 0 || (pkt && !dynamic_cast<const PktInfoArenaGameEndAck*>(pkt))) return;
  mbAnswered = true;
  if (IsFriendPVP) {
    AddGrade = AddCoin = 0;
    ParamCurrentGrade = Tables::Game().FindArenaGrade(std::max(1, GameInfo::Instance().UserBattleData().Now_GradeId));
    PromoteState = ePromoteState::None;
    StreakCount = 0;
    IsNewRecord = false;
  } else {
    TakeGains();
  }
  OpenResult();
}

// Its close button leads to the lobby.
void WorldPVP::OpenResult() {
  PlayResultVoice();
  if (!ShowUI("ArenaResultPopup")) ToLobby();
}

void WorldPVP::TakeGains() {
  GameInfo& info = GameInfo::Instance();
  const UserBattleData& record = info.UserBattleData();
  // Until here AddGrade and AddCoin hold the amounts from before the battle, and afterwards the
  // gain: 1200 before and 1230 now leave 30. A second call would therefore subtract the gain
  // instead.
  AddGrade = record.Now_Score - AddGrade;
  AddCoin = info.UserData().Goods[+eGOODSTYPE::BATTLECOIN] - AddCoin;
  ParamCurrentGrade = Tables::Game().FindArenaGrade(std::max(1, record.Now_GradeId));
  // Without a row for the grade the old one is kept, so that no promotion or failure is declared.
  const int grade = ParamCurrentGrade ? ParamCurrentGrade->Grade : CurrentGrade;
  if (PromoteState == ePromoteState::Testing && grade != CurrentGrade)
    PromoteState = grade > CurrentGrade ? ePromoteState::Promotion : ePromoteState::Failure;
  StreakCount = record.Now_WinLoseCnt;
  IsNewRecord = StreakCount > mBeforeStreak;
}

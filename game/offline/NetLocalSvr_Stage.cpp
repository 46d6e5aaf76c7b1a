/*
 * Plays the server's part for a stage from start to end. Proc_ReqStageStart takes the ticket.
 * Proc_ReqStageEnd notes levels and experience as they were, gives the rewards, and notes the new
 * values for the result. GameResultData gathers the goods on the way, and one loop near the end
 * books them to the user. SelectMultipleIndex sets both the price at the start and the multiple at
 * the end, so it has to stay the same in between.
 */
#include <algorithm>

#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/FSaveData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/GrownStat.h"
#include "game/data/RewardData.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/TimeAttackData.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/offline/NetLocalSvr.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/state/GameResultData.h"

using Stage = GameTable::Stage::Param;

// What the stage's screen shows; one that goes on was paid when it began.
static int TicketOf(const Stage& stage) {
  const FSaveData& saved = FSaveData::Instance();
  // The saved stage must be this very one; another that was interrupted doesn't make this start
  // free.
  const bool goesOn = saved.IsContinueStage() && saved.GetSavedStage().stageId == stage.ID;
  return goesOn ? 0 : GameSupport::GetStageTicket(stage, GameInfo::Instance().SelectMultipleIndex);
}

// A start that costs several tickets brings as many rewards.
static int TimesRewarded(const Stage& stage) {
  if (!TakesSeveralTickets(stage)) return 1;
  // The list holds per cent, and the division drops the rest: 300 gives three times, 250 gives
  // two.
  return EntryAt(Tables::Config().MultipleRewardRateList, GameInfo::Instance().SelectMultipleIndex, 100) / 100;
}

void NetLocalSvr::Proc_ReqStageStart(int stageid, std::int64_t charuid, OnReceiveCallBack callback) {
  GameInfo& account = Account();
  account.SeleteCharUID = charuid;
  const Stage* stage = Tables::Game().FindStage(stageid);
  if (!account.GetCharData(charuid) || !stage) return Answer(callback, 1);
  // Time attacks are paid in BP, other stages in AP.
  const eGOODSTYPE goods = stage->StageType == +eSTAGETYPE::STAGE_TIMEATTACK ? eGOODSTYPE::BP : eGOODSTYPE::AP;
  const int ticket = TicketOf(*stage);
  if (!account.UserData().IsGoods(goods, ticket)) return Answer(callback, 1);
  account.UserData().SubGoods(goods, ticket);
  FSaveData& saved = FSaveData::Instance();
  if (!saved.IsContinueStage()) saved.UpdateSaveStageData(0, 0, {});  // it is paid: its story may be interrupted, too
  // No stage is won yet; Proc_ReqStageEnd puts the stage's ID here.
  account.StageClearID = -1;
  account.bStageFailure = false;
  Done(callback);
}

void NetLocalSvr::Proc_ReqStageEndFail(int, OnReceiveCallBack) {
  // The ticket isn't given back, and the account is stored at once.
  Account().bStageFailure = true;
  SaveLocalData();
}

static void SetRecord(TimeAttackClearData& record, std::int64_t charuid, int score) {
  // The score is the time needed, so a lower one is better. After the 15 days KeepStageRecord lets
  // any time replace it.
  record.HighestScore = score;
  record.CharCUID = charuid;
  record.HighestScoreRemainTime = GameSupport::GetCurrentServerTime().AddDays(15);
}

// Appends without a search, so the caller has to make sure that the stage has no record yet.
int NetLocalSvr::AddTimeAttackClear(int tableid, std::int64_t cuid, int score) {
  SetRecord(*Account().TimeAttackClearList().emplace_back(std::make_shared<TimeAttackClearData>(tableid)), cuid, score);
  return 1;
}

int NetLocalSvr::AddTimeAttackRankUser(int tableid, int score, std::int64_t charuid) {
  GameInfo& account = Account();
  std::shared_ptr<TimeAttackRankData> ranking = account.GetTimeAttackRankData(tableid);
  std::shared_ptr<CharData> character = account.GetCharData(charuid);
  if (!ranking || !character) return -1;
  auto user = std::make_shared<TimeAttackRankUserData>();
  // Ranks follow the order of the calls, not the scores: the fifth user added gets rank 5,
  // whatever the score.
  user->Rank = static_cast<int>(ranking->RankUserList.size()) + 1;
  user->HighestScore = score;
  user->UserNickName = account.UserData().NickName;
  user->UserMark = account.UserData().UserMarkID;
  user->UserRank = account.UserData().Level;
  user->CharData = character;
  user->WeaponData = account.GetWeaponData(character->EquipWeaponUID);
  for (std::int64_t card : character->EquipCard) user->CardList.push_back(account.GetCardData(card));
  ranking->RankUserList.push_back(std::move(user));
  return 1;
}

// A card that fights along, with its book entry; both or none.
struct CarriedCard {
  std::shared_ptr<CardData> card;
  std::shared_ptr<CardBookData> book;
};
static std::array<CarriedCard, 3> CardsOf(const GameInfo& account, const CharData& character) {
  std::array<CarriedCard, 3> cards;
  for (std::size_t slot = 0; slot < cards.size(); ++slot) {
    std::shared_ptr<CardData> card = account.GetCardData(character.EquipCard[slot]);
    // A slot without a card, or whose card has no book entry, stays empty in its place, so the
    // index still fits the arrays of the result.
    if (auto book = card ? account.GetCardBookData(card->TableID) : nullptr) cards[slot] = {card, book};
  }
  return cards;
}

// A few more per cent for each pick-up of gold, up to a limit.
static int StageGold(const Stage& stage, int pickups) {
  // Without a pick-up there is no gold at all, not even the base. With a RewardGold of 1000 and a
  // rate of 0.25, two pick-ups bring 0.5 * 1000 + 1000 = 1500, and a limit of 1.0 would stop the
  // sum at 2000.
  if (pickups < 1) return 0;
  const GameConfig& config = Tables::Config();
  float rate = std::min(config.StageGoldDropAddRate * static_cast<float>(pickups), config.StageGoldDropAddMaxRate);
  auto gold = static_cast<float>(stage.RewardGold);
  return static_cast<int>(rate * gold + gold);
}

// Each mini-game makes room for the next one.
static int SpecialModeAfter(int stageid) {
  int first = stageid;
  for (const Stage& stage : Tables::Game().Stages) {
    if (stage.StageType != +eSTAGETYPE::STAGE_SPECIAL) continue;
    // Relies on the special stages standing in rising order in the table, as the first larger ID
    // is returned. With 10, 20 and 30, stage 10 leads to 20, while 30 finds none and goes back to
    // 10, the smallest. A single one follows itself.
    if (stage.ID > stageid) return stage.ID;
    first = std::min(first, stage.ID);
  }
  return first;
}

void NetLocalSvr::KeepStageRecord(const Stage& stage, std::int64_t charuid, int clearTime,
                                  const std::array<bool, 3>& missions) {
  GameInfo& account = Account();
  GameResultData& result = account.GameResultData();
  // A time attack keeps only its best time: a faster one replaces it, and so does any other once
  // it has expired. Missions are not looked at.
  if (stage.StageType == +eSTAGETYPE::STAGE_TIMEATTACK) {
    std::shared_ptr<TimeAttackClearData> best = account.GetTimeAttackClearData(stage.ID);
    if (!best)
      AddTimeAttackClear(stage.ID, charuid, clearTime);
    else if (clearTime < best->HighestScore || best->HighestScoreRemainTime < GameSupport::GetCurrentServerTime())
      SetRecord(*best, charuid, clearTime);
    return;
  }
  auto isThis = [&](const StageClearData& clear) { return clear.TableID == stage.ID; };
  std::shared_ptr<StageClearData> clear = FirstRecord(account.StageClearList(), isThis);
  if (!clear) clear = account.StageClearList().emplace_back(std::make_shared<StageClearData>(stage.ID));
  const int ids[] = {stage.Mission_00, stage.Mission_01, stage.Mission_02};
  for (std::size_t i = 0; i < missions.size(); ++i) {
    // Passed over are missions not met, places without a mission and those done earlier, so a
    // mission is reported only once.
    if (!missions[i] || ids[i] < 1 || clear->Mission[i] != 0) continue;
    clear->Mission[i] = ids[i];
    result.ClearMissionIDList.push_back(ids[i]);
  }
  // Paid for the victory that brings the last missing mission. Later ones add nothing to the list
  // and so earn nothing, which needs the list emptied by Init beforehand.
  if (!result.ClearMissionIDList.empty() && clear->IsClearAll())
    result.Goods[+eGOODSTYPE::CASH] += Tables::Config().StageMissionClearCash;
}

// In percent, with this stage. A second victory in the same one brings no further.
static int WonOfPrologue(int now) {
  // The present stage counts by its ID, since KeepStageRecord runs only later, and it is added
  // once even if it was cleared before. Values of 40, 40 and 30 make 110 and are cut to 100.
  int won = 0;
  for (const Stage& stage : Tables::Game().Stages)
    if (stage.StageType == +eSTAGETYPE::STAGE_PVP_PROLOGUE && (stage.ID == now || IsStageCleared(stage.ID)))
      won += stage.TypeValue;
  return std::min(won, 100);
}

void NetLocalSvr::Proc_ReqStageEnd(int stageid, std::int64_t charuid, int clearTime, int goldCnt, int box1,
                                   bool mission1, bool mission2, bool mission3, OnReceiveCallBack callback) {
  GameInfo& account = Account();
  UserData& user = account.UserData();
  account.StageClearID = stageid;
  account.bStageFailure = false;
  std::shared_ptr<CharData> character = account.GetCharData(charuid);
  const Stage* stage = Tables::Game().FindStage(stageid);
  if (!character || !stage) return Answer(callback, 1);

  auto type = static_cast<eSTAGETYPE>(stage->StageType);
  const bool special = type == eSTAGETYPE::STAGE_SPECIAL;
  if (special) {
    // This holds a moment ahead, not that of the play: now plus the minutes of waiting.
    user.LastPlaySpecialModeTime =
        GameSupport::GetCurrentServerTime().AddMinutes(Tables::Config().SpecialModeRefreshTime);
    user.NextPlaySpecialModeTableID = SpecialModeAfter(stageid);
  }
  if (type == eSTAGETYPE::STAGE_DAILY) SetClearMission(eMISSIONTYPE::WM_Con_DailyStageClear);
  if (type == eSTAGETYPE::STAGE_MAIN_STORY) SetClearMission(eMISSIONTYPE::WM_Con_MainStageClear);
  if (type == eSTAGETYPE::STAGE_PVP_PROLOGUE) user.ArenaPrologueValue = WonOfPrologue(stageid);

  // What was before, for the screens that show the result.
  account.RewardList().clear();
  GameResultData& result = account.GameResultData();
  // Has to come before all that writes to the result, including the missions and the cash of
  // KeepStageRecord.
  result.Init();
  result.StageID = stageid;
  result.UserBeforeLevel = user.Level;
  result.UserBeforeExp = user.Exp;
  result.CharUID = charuid;
  result.CharBeforeGrade = character->Grade;
  result.CharBeforeLevel = character->Level;
  result.CharBeforeExp = character->Exp;
  // The book entries are held here and read again at the end, so the values before and after
  // belong to the same cards.
  std::array<CarriedCard, 3> cards = CardsOf(account, *character);
  for (std::size_t slot = 0; slot < cards.size(); ++slot) {
    if (!cards[slot].card) continue;
    result.CardUID[slot] = cards[slot].card->CardUID;
    result.CardFavorBeforeLevel[slot] = cards[slot].book->FavorLevel;
    result.CardFavorBeforeExp[slot] = cards[slot].book->FavorExp;
  }

  // With a ticket of 10 and three times, 30 stands for the whole start, and the room points are
  // reckoned from it.
  const int times = TimesRewarded(*stage), ticket = stage->Ticket * times;
  // A mini-game's result shows the gold that it pays.
  result.Goods[+eGOODSTYPE::GOLD] = (special ? std::max(0, goldCnt) : StageGold(*stage, goldCnt)) * times;
  result.Goods[+eGOODSTYPE::AP] = -ticket;
  result.Goods[+eGOODSTYPE::ROOMPOINT] =
      static_cast<int>(Tables::Config().RPRatePerTicket * static_cast<float>(ticket));
  if (special) result.Goods[+eGOODSTYPE::CASH] += Tables::Config().SpecialModeRewardCash;
  AddUserExp(stage->RewardEXP * times);
  AddCharExp(*character, stage->RewardCharEXP * times);
  for (const CarriedCard& carried : cards)
    if (carried.card) AddCardFavorExp(carried.card->TableID, stage->RewardCardFavor * times);
  character->PassviePoint += stage->RewardSkillPoint * times;
  KeepStageRecord(*stage, charuid, clearTime, {mission1, mission2, mission3});

  // What the asked supporters bring comes first, where the result marks it.
  if (GameSupport::GetCardCondiCheck(character.get(), static_cast<eSTAGE_CONDI>(stage->Condi_Type), stage->Condi_Value))
    Purchase_Random(stage->Condi_DropID, times, account.RewardList(), false);
  // The limit holds for a single run, before the multiple: 7 boxes with a limit of 5 give 10 at
  // two times.
  int boxes = std::min(stage->N_DropMaxCnt, box1) * times;
  Purchase_Random(stage->N_DropID, boxes, account.RewardList(), false);
  SetClearMission(eMISSIONTYPE::WM_Con_StageGetItem, boxes);
  if (account.GetCardData(character->EquipCard[0]))
    Purchase_Random(stage->Luck_DropID, times, account.RewardList(), false);

  // The ticket was paid at the start.
  for (int goods = 0; goods < +eGOODSTYPE::COUNT; ++goods)
    if (goods != +eGOODSTYPE::AP) user.AddGoods(static_cast<eGOODSTYPE>(goods), result.Goods[goods]);
  // Zero marks an unused place, and a monster that is known keeps its entry.
  for (int monster : {stage->Monster1, stage->Monster2, stage->Monster3, stage->Monster4, stage->Monster5})
    if (monster > 0 && !account.GetMonsterBookData(monster))
      account.MonsterBookList().push_back(std::make_shared<MonsterBookData>(monster, 0));

  result.UserAfterLevel = user.Level;
  result.UserAfterExp = user.Exp;
  result.CharAfterLevel = character->Level;
  result.CharAfterExp = character->Exp;
  // Sends a mail for each level gained that has a row: from 4 to 6 those of 5 and 6.
  for (int level = result.UserBeforeLevel + 1; level <= user.Level; ++level)
    if (auto* row = Tables::Game().FindRankUPReward(level))
      AddRewardMail(eMailType::Rank, std::to_string(level), row->RewardGroupID);
  for (std::size_t slot = 0; slot < cards.size(); ++slot) {
    if (!cards[slot].card) continue;
    result.CardFavorAfterLevel[slot] = cards[slot].book->FavorLevel;
    result.CardFavorAfterExp[slot] = cards[slot].book->FavorExp;
  }
  Done(callback);
}

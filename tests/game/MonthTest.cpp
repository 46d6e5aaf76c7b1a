/*
 * Plays thirty evenings on one account, by requests instead of screens, and checks the pace: how
 * fast heroines arrive, how far the story gets, and that money, points and room stay within
 * bounds. Player keeps its own clock, which fights and sleep move on through Pass; an evening
 * lasts an hour or until no fight can be started. Ask sends a request and tells whether it was
 * accepted, and many loops simply ask until they are refused. Around the fights, presents,
 * facilities, events and the shop supply what Grow then spends.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "engine/base/Random.h"
#include "game/data/AchieveData.h"
#include "game/data/BookData.h"
#include "game/data/CardData.h"
#include "game/data/CharData.h"
#include "game/data/EventSetData.h"
#include "game/data/FacilityData.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Equipment.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Missions.h"
#include "game/data/GameTable_Rooms.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/GemData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/MissionData.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/UserBattleData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "tests/support/OfflineAccount.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using Stage = GameTable::Stage::Param;
using Heroine = std::shared_ptr<CharData>;

// Somebody who plays an hour each evening, by the requests that the screens make. Fights are won by whoever has the
// level at which a beginner wins them (StagePaceTest); new ones take longer.
class Player {
 public:
  Player(const std::string& folder, DateTime firstEvening) : now_(firstEvening) {
    // Set before the account is made, so that whatever it stamps at the start carries the
    // evening's time and not the real one.
    SetClock(now_, {});
    run_ = std::make_unique<OfflineAccount>(folder);
    Ask(&GameInfo::Send_ReqAddCharacter, 1);
    info().UserData().TutorialFlag = -1;
    Ask(&GameInfo::Send_ReqSetTutorialVal, +eTutorialState::TUTORIAL_STATE_EndTutorial, 1);
  }

  void PlayEvening() {
    const DateTime end = now_.AddMinutes(60);
    // Each evening is a session of its own: the local server is let go and the game's data set up
    // anew before the login, instead of playing on with what the last evening left in memory.
    NetLocalSvr::Instance().Release();
    info().DoInitGame(false);
    Ask(&GameInfo::Send_ReqLogin);
    if (GameSupport::IsPossibleLoginBonus()) Ask(&GameInfo::Send_ReqReflashLoginBonus);
    TakePresents();
    UseFacilities();
    Grow();
    Race();
    // The clock is looked at only between fights, so the last one may end after the hour.
    // FightInStage gets its turn only when FightForPoints had no fight to offer.
    while (now_ < end && (FightForPoints() || FightInStage())) {
    }
    // The fights have taken time and brought materials, so places may be finished or payable now
    // that weren't before.
    UseFacilities();
    PlayEvents();
    // Collects what the fights have completed, before Shop, so that it can be spent the same
    // evening.
    TakePresents();
    Shop();
    Grow();
  }
  int fights() const { return fights_; }
  // Makes a whole day together with the hour of play. An evening that ends early or late moves the
  // next one by as much.
  void Sleep() { Pass(23 * 60); }

  static GameInfo& info() { return GameInfo::Instance(); }
  static std::int64_t Goods(eGOODSTYPE type) { return info().UserData().Goods[+type]; }
  static int Cleared(int difficulty) {
    return static_cast<int>(std::ranges::count_if(Tables::Game().Stages, [=](const Stage& stage) {
      return IsStory(stage) && stage.Difficulty == difficulty && IsStageCleared(stage.ID);
    }));
  }
  std::string Summary() const {
    // The highest level in the list, or 0 if the list is empty.
    const auto most = [](const auto& list) {
      int level = 0;
      for (const auto& each : list) level = std::max(level, each->Level);
      return level;
    };
    std::string line = "rank " + std::to_string(info().UserData().Level) + ", story " + std::to_string(Cleared(1)) +
                       "+" + std::to_string(Cleared(2)) + "+" + std::to_string(Cleared(3)) + ", heroines";
    for (const Heroine& each : info().CharList()) line += " " + std::to_string(each->Level);
    const auto add = [&line](const char* what, std::int64_t count) {
      line += ", " + std::string(what) + " " + std::to_string(count);
    };
    add("weapons", std::ssize(info().WeaponList()));
    line += " (" + std::to_string(most(info().WeaponList())) + ")";
    add("supporters", std::ssize(info().CardList()));
    line += " (" + std::to_string(most(info().CardList())) + ")";
    add("gems", std::ssize(info().GemList()));
    add("room", info().UserData().ItemSlotCnt - GameSupport::GetInvenCount());
    add("fights", fights_);
    add("AP", Goods(eGOODSTYPE::AP));
    add("gold", Goods(eGOODSTYPE::GOLD));
    add("crystals", Goods(eGOODSTYPE::CASH));
    add("points", Goods(eGOODSTYPE::SUPPORTERPOINT));
    add("coins", Goods(eGOODSTYPE::BATTLECOIN));
    add("arena", info().UserBattleData().Now_Score);
    line += ", items";
    for (const auto& item : info().ItemList())
      line += " " + std::to_string(item->TableID) + "x" + std::to_string(item->Count);
    int learnt = 0;
    for (const Heroine& each : info().CharList())
      for (const PassiveData& skill : each->PassvieList) learnt += skill.SkillLevel;
    add("skills", learnt);
    return line;
  }

 private:
  // Takes any request whose last parameter is the answer. The result is read right after the call,
  // so this relies on the answer having come by then; 0 means accepted. Braced lists can't be
  // deduced here, which is why callers write out GameInfo::UidList{}.
  template <class Request, class... Arguments>
  bool Ask(Request request, const Arguments&... arguments) {
    (info().*request)(arguments..., run_->Answer());
    return run_->result == 0;
  }
  void Pass(double minutes) {
    now_ = now_.AddMinutes(minutes);
    SetClock(now_, {});
    // Eleven frames of 0.1 seconds make 1.1, just over that second. The clock has already jumped
    // by the whole time; the frames only give the game the chance to notice it.
    for (int i = 0; i < 11; ++i) run_->engine.Frame(0.1f);  // points come back once a second
  }

  // ---- What is there to be taken

  void TakePresents() {
    for (const GameTable::Store::Param& row : Tables::Game().Stores) {
      const bool isShown = std::ranges::any_of(Tables::Client().StoreDisplayGoodss, [&row](const auto& shown) {
        return shown.StoreID == row.ID && GameSupport::IsShowStoreDisplay(shown);
      });
      if (isShown && row.PurchaseIndex == +eGOODSTYPE::GOODS && NetLocalSvr::Gives(row))
        Ask(&GameInfo::Send_ReqStorePurchaseInApp, std::string(), row.ID);
    }
    // A reward can complete a further achievement, so the list is searched again after each
    // success. The groups are gathered first because the request may change the list. A refusal
    // ends the loop too, or the same groups would be asked for forever.
    for (bool more = true; more;) {
      std::vector<int> done;
      for (const auto& each : info().AchieveList())
        if (GameSupport::IsAchievementComplete(*each)) done.push_back(each->GroupID);
      more = !done.empty() && Ask(&GameInfo::Send_ReqRewardTakeAchieve, done);
    }
    // The answers are not looked at: a mission with nothing to give is simply refused.
    for (int mission = 0; mission < 10; ++mission) Ask(&GameInfo::Send_ReqRewardWeekMission, std::vector{mission});
    for (const auto& book : info().CardBookList())
      for (int level = 1; level <= book->FavorLevel; ++level)
        Ask(&GameInfo::Send_ReqFavorLvRewardCard, book->TableID, level);
    std::vector<std::uint64_t> mails;
    for (const auto& mail : info().MailList()) mails.push_back(mail->MailUID);
    if (!mails.empty()) Ask(&GameInfo::Send_ReqMailTakeProductList, mails);
    // Comes last, since the mails may have brought boxes.
    OpenBoxes();
  }
  void OpenBoxes() {
    // Walks over a copy, as using an item may change the account's own list. The copy shares the
    // records, so Count below still shows what is left.
    for (const auto& item : RecordList<ItemData>(info().ItemList())) {
      if (item->TableData->Type != +eITEMTYPE::USE) continue;
      // Tries the choices 1 to 7 in turn, one box for each, and stops early when none is left.
      for (int choice = 1; item->Count > 0 && choice < 8; ++choice)  // a heroine whom she hasn't got
        if (item->TableData->SubType >= +eITEMSUBTYPE::USE_STORE_PACKAGE)
          Ask(&GameInfo::Send_ReqUseItem, item->ItemUID, 1, choice);
    }
  }

  // ---- Fights

  static bool IsStory(const Stage& stage) { return stage.StageType == +eSTAGETYPE::STAGE_MAIN_STORY; }
  // The level at which a stage counts as winnable. Every second story stage asks for one more:
  // chapter 2, section 3 is place 5 + 3 = 8, which adds 4, so difficulty 1 needs level 5 and
  // difficulty 2 level 13. Stages outside the story have place 0 and need just the first level of
  // their difficulty. Difficulty must lie between 0 and 3.
  static int LevelFor(const Stage& stage) {
    constexpr int kFirst[] = {0, 1, 9, 14};
    const int place = IsStory(stage) ? 5 * (stage.Chapter - 1) + stage.Section : 0;
    return kFirst[stage.Difficulty] + place / 2;
  }
  static bool IsOpen(const Stage& stage) {
    // The type of a stage is the index into this list, whose entry names the stage that opens the
    // whole type. Below 1 there is no condition, and the same goes for LimitStage.
    const std::vector<int>& openings = Tables::Config().StageTypeOpenIDList;
    const int opening = openings[stage.StageType];
    return (opening < 1 || IsStageCleared(opening)) && (stage.LimitStage < 1 || IsStageCleared(stage.LimitStage));
  }
  static int Power(const CharData& one) { return GameSupport::GetCombatPower(one, eWeaponSlot::MAIN); }

  bool Win(const Stage& stage, const CharData& heroine, int multiple = 0) {
    // A refused start costs neither time nor a count.
    if (!Ask(&GameInfo::Send_ReqStageStart, stage.ID, heroine.CUID, multiple)) return false;
    // Has to be asked before the end is sent, which may turn a new stage into a cleared one.
    Pass(IsStageCleared(stage.ID) ? 3 : 5);
    // Two levels more than needed: a stage for level 5 is won clean from level 7 on.
    const bool clean = heroine.Level >= LevelFor(stage) + 2;
    const bool isRace = stage.StageType == +eSTAGETYPE::STAGE_SPECIAL;
    ++fights_;
    // The drops are the middle of the stage's range, rounded down: 2 to 5 gives 3. The fight is
    // already counted by now, even if this request should be refused.
    return Ask(&GameInfo::Send_ReqStageEnd, stage.ID, heroine.CUID, 150'000, isRace ? 500 : 30,
               (stage.N_DropMinCnt + stage.N_DropMaxCnt) / 2, true, clean, clean);
  }

  void Race() {
    const Stage* race = Tables::Game().FindStage(info().UserData().NextPlaySpecialModeTableID);
    // The race is left out while the stored time is still ahead of the clock or its stage isn't
    // open. Its result doesn't matter to the evening.
    if (race && IsOpen(*race) && info().UserData().LastPlaySpecialModeTime <= now_) Win(*race, *info().GetMainChar());
  }

  // Those whom she likes to play
  static RecordList<CharData> Team() {
    constexpr std::size_t kMost = 6;
    RecordList<CharData> team = info().CharList();
    // A stable sort leaves heroines of equal level in the account's order, so the choice stays the
    // same from run to run. Callers rely on front() being the strongest and back() the weakest of
    // those kept, and on there being at least one.
    std::ranges::stable_sort(team, std::greater(), [](const Heroine& one) { return one->Level; });
    if (team.size() > kMost) team.resize(kMost);
    return team;
  }

  // The story goes on as soon as somebody is strong enough. Else those who are behind train with what brings most, and
  // the newest is tried.
  bool FightInStage() {
    const RecordList<CharData> team = Team();
    // Takes the first new story stage in the order of the table. CanEnter is asked last because it
    // may use up a drink, which should not happen for a stage that is out of reach anyway.
    for (const Stage& stage : Tables::Game().Stages)
      if (IsStory(stage) && IsOpen(stage) && !IsStageCleared(stage.ID) && team.front()->Level >= LevelFor(stage) &&
          CanEnter(stage))
        return Win(stage, *team.front());
    // In fights 0, 4, 8 and so on it is the last in the account's list, otherwise the weakest of
    // the team.
    const CharData& pupil = *(fights_ % 4 == 0 ? info().CharList() : team).back();
    const Stage* best = nullptr;
    for (const Stage& stage : Tables::Game().Stages) {
      // Story stages are wanted at any time, daily ones in each third fight if the weekday fits,
      // and event stages in the fight after that. The events take turns: fight 1 goes to TypeValue
      // 1, fight 4 to 2, fight 7 to 1 again.
      const bool isWanted =
          IsStory(stage) ||
          (stage.StageType == +eSTAGETYPE::STAGE_DAILY && fights_ % 3 == 0 &&
           GameSupport::IsOnDayOfWeek(stage.TypeValue, now_.weekday())) ||
          (stage.StageType == +eSTAGETYPE::STAGE_EVENT && fights_ % 3 == 1 && stage.TypeValue == 1 + fights_ / 3 % 2);
      // A later stage replaces an earlier one, except that a story stage never replaces one of
      // another kind. So the last fitting daily or event stage wins, and without one the last
      // story stage.
      if (isWanted && IsOpen(stage) && pupil.Level >= LevelFor(stage) && CanEnter(stage) &&
          (!best || IsStory(*best) || !IsStory(stage)))
        best = &stage;
    }
    if (!best) return false;
    int multiple = 0;
    const auto record = FirstRecord(info().StageClearList(), [&](auto& clear) { return clear.TableID == best->ID; });
    // Points that have piled up are spent faster, but only where the record shows a full clear. If
    // a single ticket costs 10, more than 150 points raise multiple to 1; the next step is
    // measured by the price at that multiple, and 3 is the end.
    if (record && record->IsClearAll() && TakesSeveralTickets(*best))
      while (multiple < 3 && Goods(eGOODSTYPE::AP) > 15 * GameSupport::GetStageTicket(*best, multiple)) ++multiple;
    return Win(*best, pupil, multiple);
  }
  // More than a question: if the points are short, it uses one drink and then compares again. With
  // a full inventory it says no before any drink is touched.
  bool CanEnter(const Stage& stage) {
    if (GameSupport::GetInvenCount() >= info().UserData().ItemSlotCnt) return false;
    const int ticket = GameSupport::GetStageTicket(stage, 0);
    if (Goods(eGOODSTYPE::AP) < ticket)
      if (const auto drink = info().GetItemData(kDrink)) Ask(&GameInfo::Send_ReqUseItem, drink->ItemUID, 1, 0);
    return Goods(eGOODSTYPE::AP) >= ticket;
  }

  // In the arena; before it opens, against the clock.
  bool FightForPoints() {
    if (Goods(eGOODSTYPE::BP) < 1) return false;
    if (info().UserData().Level < Tables::Config().ArenaOpenRank) {
      const Stage* best = nullptr;
      // Keeps the last fitting stage of the table. The main heroine has to be four levels above
      // the stage's own, so one with LevelFor of 1 is tried from level 5 on.
      for (const Stage& stage : Tables::Game().Stages)
        if (stage.StageType == +eSTAGETYPE::STAGE_TIMEATTACK && IsOpen(stage) &&
            info().GetMainChar()->Level >= LevelFor(stage) + 4)
          best = &stage;
      return best && Win(*best, *info().GetMainChar());
    }
    // The prologue is fought in the order of the table, first stage not yet cleared. If that one
    // can't be entered the method gives up, and if all are cleared it goes on to the arena.
    if (info().UserData().ArenaPrologueValue < 100) {
      for (const Stage& stage : Tables::Game().Stages)
        if (stage.StageType == +eSTAGETYPE::STAGE_PVP_PROLOGUE && !IsStageCleared(stage.ID))
          return CanEnter(stage) && Win(stage, *info().GetMainChar());
    }
    if (GameSupport::ArenaPlayFlag() != eArenaState::PLAYING && !Ask(&GameInfo::Send_ReqArenaSeasonPlay)) return false;
    RecordList<CharData> team = info().CharList();
    std::ranges::stable_sort(team, std::greater(), [](const Heroine& one) { return Power(*one); });
    // Three places that start at zero: with two heroines the third stays 0.
    GameInfo::UidList uids(3);
    for (std::size_t i = 0; i < std::min<std::size_t>(3, team.size()); ++i) uids[i] = team[i]->CUID;
    // Each request builds on the one before: the team stands, then an opponent is found, then the
    // fight starts. The first refusal skips the rest.
    if (!Ask(&GameInfo::Send_ReqSetArenaTeam, uids, 0u) || !Ask(&GameInfo::Send_ReqArenaEnemySearch) ||
        !Ask(&GameInfo::Send_ReqArenaGameStart, GameInfo::UidList{}, false))
      return false;
    Pass(3);
    using Result = PktInfoArenaGameEndReq::eRESULT;
    // Nothing is fought out here. The stronger team wins, and equal power counts as a victory.
    const bool wins = GameSupport::GetArenaTeamPower(eContentsPosKind::ARENA) >= GameSupport::GetArenaEnemyTeamPower();
    return Ask(&GameInfo::Send_ReqArenaGameEnd, std::uint8_t(+(wins ? Result::SECOND_WIN : Result::LOSE)), 120'000u,
               false);
  }

  // A lottery, whose box is renewed once its rare prize is drawn, and exchanges, of which the dear ones go first.
  void PlayEvents() {
    // Goes over a copy of the list, since the requests below may change the original.
    for (const auto& event : RecordList<EventSetData>(info().EventSetDataList())) {
      const auto take = [&](int prize) {
        return Ask(&GameInfo::Send_ReqEventRewardTake, event->TableID, 1, event->RewardStep, prize);
      };
      // Draws until a draw is refused. The first prize's count is read through the event after
      // each draw, and the box is renewed as soon as it has reached 0, even if other prizes are
      // still inside.
      if (event->TableData->EventType == +eEventRewardKind::RESET_LOTTERY)
        while (take(0))
          if (event->RewardItemCount.front() == 0) Ask(&GameInfo::Send_ReqEventRewardReset, event->TableID);
      if (event->TableData->EventType == +eEventRewardKind::EXCHANGE)
        for (const int prize : {2, 1, 0})
          while (take(prize)) {
          }
    }
  }

  // ---- Growth

  void UseFacilities() {
    for (const auto& place : info().FacilityList()) {
      if (GameSupport::IsFacilityComplete(*place)) Ask(&GameInfo::Send_ReqFacilityComplete, place->TableID, 0);
      if (place->TableData->ParentsID == place->TableID && GameSupport::IsFacilityLevelUp(*place))
        Ask(&GameInfo::Send_ReqFacilityUpgrade, place->TableID);
      // IsCarried also covers weapons that lie in a facility, so the one already there isn't
      // chosen again.
      if (place->TableData->EffectType == "FAC_WEAPON_EXP")
        if (const auto spare = Best(info().WeaponList(), [](auto& one) { return !IsCarried(one); }))
          Ask(&GameInfo::Send_FacilityItemEquip, place->TableID, spare->WeaponUID, 1);
      // Takes the first recipe that the level allows and the materials pay for. Putting it in must
      // succeed before the work is started; if either is refused, the next recipe is tried.
      if (place->TableData->EffectType == "FAC_ITEM_COMBINE")
        for (const GameTable::FacilityItemCombine::Param& recipe : Tables::Game().FacilityItemCombines)
          if (recipe.ReqFacilityLv <= place->Level && CanPay(recipe.ItemReqGroup, 1) &&
              Ask(&GameInfo::Send_FacilityItemEquip, place->TableID, std::int64_t{recipe.ID}, 1) &&
              Ask(&GameInfo::Send_ReqFacilityOperation, place->TableID, std::int64_t{recipe.ID}, 1))
            break;
      // Offers the heroines one by one until the place accepts somebody. A place that is busy or
      // takes nobody refuses them all, which does no harm.
      for (const Heroine& heroine : info().CharList())
        if (Ask(&GameInfo::Send_ReqFacilityOperation, place->TableID, heroine->CUID, 1)) break;
    }
  }

  static bool IsCarried(const WeaponData& one) {
    return info().GetEquipWeaponCharData(one.WeaponUID) || info().GetEquipWeaponFacilityData(one.WeaponUID);
  }
  static bool IsCarried(const GemData& one) { return info().GetEquipGemWeaponData(one.GemUID) != nullptr; }
  static bool IsCarried(const CardData& one) { return one.PosKind != 0; }
  // The best that nobody else carries
  template <class T>
  static std::shared_ptr<T> Best(const RecordList<T>& list, auto isFree) {
    std::shared_ptr<T> best;
    // Grade counts before Wake, and Wake before Level: grade 3, Wake 1, level 20 is worth 3120 and
    // beats grade 2, Wake 4, level 50 with 2450. Among equals the first in the list stays, and if
    // nothing is free the result is null.
    const auto worth = [](const T& one) { return 1000 * one.TableData->Grade + 100 * one.Wake + one.Level; };
    for (const auto& one : list)
      if (isFree(*one) && (!best || worth(*one) > worth(*best))) best = one;
    return best;
  }
  static RecordList<ItemData> Materials(eITEMSUBTYPE kind) {
    // A copy, so that removing the other kinds leaves the account's own list alone.
    RecordList<ItemData> materials = info().ItemList();
    std::erase_if(materials, [kind](const auto& item) {
      return item->TableData->Type != +eITEMTYPE::MATERIAL || item->TableData->SubType != +kind;
    });
    return materials;
  }
  // The strongest, as each costs the same
  static std::vector<MatItemData> Handful(eITEMSUBTYPE kind) {
    RecordList<ItemData> materials = Materials(kind);
    std::ranges::sort(materials, std::greater(), [](const auto& item) { return item->TableData->Value; });
    std::vector<MatItemData> handful;
    // At most ten pieces from a single pile. Without any material the handful is empty, and the
    // loops in GrowEquipment count on such a request being refused.
    if (!materials.empty()) handful.emplace_back(materials.front(), std::min(materials.front()->Count, 10));
    return handful;
  }

  // What lifts a limit comes first. A purse is kept for it.
  void Grow() {
    // Selling comes first, as it brings gold for what follows.
    SellSpares();
    const RecordList<CharData> team = Team();
    // Everybody is equipped and lifted before the second loop buys skills and levels, so that
    // these don't eat up the gold a lift needs.
    for (const Heroine& heroine : team) {
      Equip(*heroine);
      if (GameSupport::IsCharGradeUp(*heroine, true)) Ask(&GameInfo::Send_ReqGradeUpChar, heroine->CUID);
    }
    for (const Heroine& heroine : team) {
      for (const auto& skill : Tables::Game().CharacterSkillPassives)
        if (skill.CharacterID == heroine->TableID && Goods(eGOODSTYPE::GOLD) > kReserve)
          Ask(&GameInfo::Send_ReqLvUpSkill, heroine->CUID, skill.ID);
      GrowEquipment(*heroine);
    }
  }
  void GrowEquipment(const CharData& heroine) {
    const auto weapon = info().GetWeaponData(heroine.EquipWeaponUID);
    // Before the levels, because waking may make room for more of them.
    if (GameSupport::IsWeaponWakeUp(*weapon, true)) Ask(&GameInfo::Send_ReqWakeWeapon, weapon->WeaponUID);
    // The handful is gathered anew for each request, since the last one may have emptied the pile.
    // The loop ends at the reserve or at the first refusal.
    while (Goods(eGOODSTYPE::GOLD) > kReserve &&
           Ask(&GameInfo::Send_ReqLvUpWeapon, weapon->WeaponUID, true, GameInfo::UidList{},
               Handful(eITEMSUBTYPE::MATERIAL_WEAPON_LEVELUP))) {
    }
    for (const std::int64_t uid : heroine.EquipCard) {
      const auto card = info().GetCardData(uid);
      if (!card) continue;
      if (GameSupport::IsCardWakeUp(*card, true)) Ask(&GameInfo::Send_ReqWakeCard, uid);
      while (Goods(eGOODSTYPE::GOLD) > kReserve && Ask(&GameInfo::Send_ReqLvUpCard, uid, true, GameInfo::UidList{},
                                                       Handful(eITEMSUBTYPE::MATERIAL_CARD_LEVELUP))) {
      }
    }
  }
  void Equip(const CharData& heroine) {
    // Her own weapon takes part although it is carried. Without it, any spare would count as the
    // best and push out a better one.
    const auto weapon = Best(info().WeaponList(), [&](const WeaponData& one) {
      return one.TableData->CharacterID == heroine.TableID &&
             (one.WeaponUID == heroine.EquipWeaponUID || !IsCarried(one));
    });
    if (weapon && weapon->WeaponUID != heroine.EquipWeaponUID)
      Ask(&GameInfo::Send_ReqEquipWeaponChar, heroine.CUID, 0, 0, weapon->WeaponUID, std::int64_t{0}, 0, 0);
    // Looked up only now, as the request above may have put another weapon into her hands.
    const auto carried = info().GetWeaponData(heroine.EquipWeaponUID);
    std::array<std::int64_t, 4> gems = carried->SlotGemUID;
    // Fills empty sockets only. A gem chosen in an earlier turn isn't carried yet, since the
    // request goes out after the loop, so it has to be looked for in gems as well.
    for (std::size_t i = 0; i < OpenSockets(*carried).size(); ++i)
      if (const auto gem = Best(
              info().GemList(),
              [&](const GemData& one) { return !IsCarried(one) && std::ranges::find(gems, one.GemUID) == gems.end(); });
          gem && gems[i] == 0)
        gems[i] = gem->GemUID;
    if (gems != carried->SlotGemUID)
      Ask(&GameInfo::Send_ReqApplyGemInWeapon, carried->WeaponUID, gems, std::array{0, 1, 2, 3});
    for (int slot = 0; slot < 3; ++slot) {
      if (heroine.Level < Tables::Config().CharCardSlotLimitLevel[slot]) continue;
      const auto now = info().GetCardData(heroine.EquipCard[slot]);
      // A card gives way only to one of higher grade; at equal grade it stays, whatever the
      // levels, so trained cards aren't exchanged for others. She never gets a card whose TableID
      // she already carries in another slot.
      const auto card = Best(info().CardList(), [&](const CardData& one) {
        return !IsCarried(one) && (!now || one.TableData->Grade > now->TableData->Grade) &&
               std::ranges::none_of(heroine.EquipCard, [&](std::int64_t uid) {
                 const auto other = info().GetCardData(uid);
                 return other && other->TableID == one.TableID;
               });
      });
      if (card) Ask(&GameInfo::Send_ReqApplyPosCard, card->CardUID, heroine.CUID, slot);
    }
  }
  // Gold bars, and simple things of which she has more than a few
  void SellSpares() {
    // Keeps two spares of each kind below grade 3 and sells the others: of five, three go. The
    // counter comes last in the condition, so pieces that are carried or of higher grade don't use
    // up the two. The member pointer tells where the list's UID is found.
    const auto sell = [this](const auto& list, auto uid, auto request) {
      std::map<int, int> kept;
      GameInfo::UidList sold;
      for (const auto& one : list)
        if (one->TableData->Grade < 3 && !IsCarried(*one) && ++kept[one->TableID] > 2) sold.push_back((*one).*uid);
      Ask(request, sold);
    };
    sell(info().CardList(), &CardData::CardUID, &GameInfo::Send_ReqSellCardList);
    sell(info().WeaponList(), &WeaponData::WeaponUID, &GameInfo::Send_ReqSellWeaponList);
    sell(info().GemList(), &GemData::GemUID, &GameInfo::Send_ReqSellGemList);
    // The second number is what stays of each pile, not of the whole kind: 130 pieces of one
    // weapon material lose 30, and gold bars are sold to the last.
    for (const auto& [kind, kept] : {std::pair(eITEMSUBTYPE::MATERIAL_GOLD_BAR, 0),
                                     {eITEMSUBTYPE::MATERIAL_WEAPON_LEVELUP, 100},
                                     {eITEMSUBTYPE::MATERIAL_CARD_LEVELUP, 100}})
      for (const auto& item : Materials(kind))
        if (item->Count > kept) Ask(&GameInfo::Send_ReqSellItemList, item->ItemUID, item->Count - kept);
  }

  // Heroines first. What is left goes into the draws that are cheap today.
  void Shop() {
    // Looked up again for each row, so a heroine bought a moment ago isn't paid for twice.
    for (const GameTable::Store::Param& row : Tables::Game().Stores)
      if (row.ProductType == +eREWARDTYPE::CHAR && !info().GetCharDataByTableID(row.ProductIndex))
        Ask(&GameInfo::Send_ReqStorePurchase, row.ID, false);
    Ask(&GameInfo::Send_ReqStorePurchase, Tables::Config().FreeGachaStoreID, false);
    constexpr int kTenTickets = 10, kTenPlainTickets = 12, kBox = 2021, kForTokens = 251, kForCoins = 245,
                  kForPoints = 221;
    // Each row is bought until it is refused, so where two rows cost the same goods, the earlier
    // one has the first claim.
    for (const int row : {kTenTickets, kTenPlainTickets, kBox, kForTokens, kForCoins, kForPoints})
      while (Ask(&GameInfo::Send_ReqStorePurchase, row, false)) {
      }
  }

  static constexpr int kReserve = 5'000;  // gold that is kept
  static constexpr int kDrink = 2001;     // refills action points
  // The account sees this time only through SetClock, so whoever changes it must set the clock,
  // too, as Pass does.
  DateTime now_;
  // Steers the choices in FightInStage by its remainders as well, so counting differently would
  // change the whole month.
  int fights_ = 0;
  std::unique_ptr<OfflineAccount> run_;
};

// MONTH=folder in the environment leaves an account there that was played until yesterday.
TEST(MonthTest, AMonthBringsTheHeroinesOneByOne) {
  const char* kept = std::getenv("MONTH");
  TemporaryFolder folder;
  // With a folder the first day lies 30 days back, so the thirtieth, 29 days later, is yesterday.
  // Otherwise the month is a fixed one and its weekdays stay the same.
  const DateTime start = kept ? DateTime::UtcNow().date().AddDays(-30) : DateTime::Of(2026, 5, 4);
  // Seeded before the account is made, so that the draws, and with them the numbers expected
  // below, repeat.
  Random::Seed(1);
  Player player(kept ? kept : folder.path, start.AddMinutes(20 * 60));
  const auto heroines = [] { return std::ssize(Player::info().CharList()); };
  for (int day = 1; day <= 30; ++day) {
    const int fights = player.fights();
    player.PlayEvening();
    std::printf("day %d: %s\n", day, player.Summary().c_str());
    EXPECT_GE(player.fights(), fights + 10) << "points ran short on day " << day;
    if (day == 1) {
      EXPECT_GE(Player::Goods(eGOODSTYPE::CASH), 150) << "for ten draws at half their price";
    }
    if (day <= 7) {
      // The bounds widen with the days: two or three heroines on day 1, five to nine on day 7.
      EXPECT_GE(heroines(), (day + 3) / 2) << day;
      EXPECT_LE(heroines(), day + 2) << day;
    }
    // Only after the checks, so that they see the evening's end and not the points that come back
    // overnight.
    player.Sleep();
  }
  const UserData& user = Player::info().UserData();
  EXPECT_GE(heroines(), 11);
  EXPECT_GT(user.Level, Tables::Config().ArenaOpenRank);
  EXPECT_LT(user.Level, 50);
  // An exact number and no bound: if growth or rewards make the story faster or slower, it shows
  // here first.
  EXPECT_EQ(Player::Cleared(3), 10);
  // There is something to save for, and nothing lies about in heaps.
  EXPECT_LT(Player::Goods(eGOODSTYPE::CASH), 3'000);
  EXPECT_LT(Player::Goods(eGOODSTYPE::GOLD), 200'000);
  EXPECT_LT(Player::Goods(eGOODSTYPE::AP), 300);
  EXPECT_LT(GameSupport::GetInvenCount(), user.ItemSlotCnt - 20);
  for (const auto& item : Player::info().ItemList()) EXPECT_LT(item->Count, 400) << "item " << item->TableID;
}

}  // namespace

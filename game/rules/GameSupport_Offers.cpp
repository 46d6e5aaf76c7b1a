/*
 * Decides when the login banner and the special offer come up. The offer's state lives in the
 * preferences: an end time while its button is shown, a day with its count of stages, how often
 * the offer ran out, and a date before which it stays away. IsShowSpecialBuyPopup and
 * SpecialBuyPopupWithRemainTime both write to this state, so asking either one can change later
 * answers.
 */
#include <algorithm>

#include "engine/base/Text.h"
#include "engine/services/Preferences.h"
#include "game/data/GameClientTable_Stages.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/ServerData.h"
#include "game/data/StageClearData.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/UIValue.h"
#include "game/ui/lobby/LobbyScreens.h"

void GameSupport::IsShowBannerPopup() {
  const DateTime now = GetCurrentServerTime();
  const bool any = FirstRecord(GameInfo::Instance().ServerData().BannerList, [now](const BannerData& banner) {
                     // Counts only login banners that have a first function value and have not
                     // ended by the server's clock. One is enough to open the popup.
                     return banner.BannerType == +eBannerType::LOGIN_PACKAGE_BG && !banner.FunctionValue1.empty() &&
                            banner.EndDate > now;
                   }) != nullptr;
  if (any) OpenScreen("BannerPopup");
}

// ---- The special offer. What it remembers stands in the preferences, times as ticks of the device's clock.

using enum eSpecialLocalData;

static DateTime StoredTime(eSpecialLocalData key) {
  // A key that was never stored reads as 0 ticks, the same as a time reset by StoreTime with an
  // empty DateTime. Both mean that no time is set.
  long long ticks = 0;
  ToNumber(Preferences::GetText(NameOf(key), "0"), ticks);
  return {ticks};
}

static void StoreTime(eSpecialLocalData key, DateTime time) {
  Preferences::SetText(NameOf(key), std::to_string(time.ticks));
}

static bool IsOfferOnSale() {
  const std::shared_ptr<BannerData> offer =
      FirstRecord(GameInfo::Instance().ServerData().BannerList,
                  [](const BannerData& banner) { return banner.BannerType == +eBannerType::SPECIAL_BUY; });
  return offer && GameSupport::IsStoreSaleApply(offer->BannerTypeValue);
}

// Whether a cleared stage is one of those that stand for their chapter, and passes.
template <class Test>
static bool IsMilestoneCleared(Test test) {
  // Goes through the cleared stages only. The stage must be a main story stage of the configured
  // difficulty and section before the caller's test is asked; entries without a table row are
  // passed over.
  return FirstRecord(GameInfo::Instance().StageClearList(), [&test](const StageClearData& cleared) {
           const GameTable::Stage::Param* stage = cleared.TableData;
           return stage && stage->StageType == +eSTAGETYPE::STAGE_MAIN_STORY &&
                  stage->Difficulty == Tables::Config().SpecialCheckDifficulty &&
                  stage->Section == Tables::Config().SpecialCheckSection && test(*stage);
         }) != nullptr;
}

// Call this once for each stage played, because a call can advance the day's count. The level and
// the running offer are checked first, so neither of those refusals touches the preferences.
bool GameSupport::IsShowSpecialBuyPopup() {
  const GameConfig& config = Tables::Config();
  if (GameInfo::Instance().UserData().Level >= config.SpecialBuyLimitLv) return false;
  if (StoredTime(SPECIAL_BUY_POPUP_REMAIN_TIME) != DateTime{}) return false;  // its button is shown

  // Which stage of the day is it?
  const DateTime today = DateTime::Now().date();
  int played = Preferences::GetInt(NameOf(SPECIAL_BUY_POPUP_STAGE_PLAY_CNT), 1) + 1;
  // The first stage of a new day starts the count again at 1 and stores it right away, even if a
  // later check refuses.
  if (StoredTime(SPECIAL_BUY_POPUP_OPEN_CHECK_DATE) != today) {
    played = 1;
    StoreTime(SPECIAL_BUY_POPUP_OPEN_CHECK_DATE, today);
    Preferences::SetInt(NameOf(SPECIAL_BUY_POPUP_STAGE_PLAY_CNT), played);
  }
  if (!IsOfferOnSale()) return false;

  // A milestone that was just cleared for the first time opens the offer at once.
  const int first = UIValue::Instance().GetValueOr(UIValue::EParamType::FirstClearStageID, -1, true);
  if (IsMilestoneCleared([first](const GameTable::Stage::Param& stage) { return stage.ID == first; })) return true;
  const bool allPassed =
      std::ranges::all_of(Tables::Client().Chapters, [](const GameClientTable::Chapter::Param& chapter) {
        return IsMilestoneCleared(
            [&chapter](const GameTable::Stage::Param& stage) { return stage.Chapter == chapter.ID; });
      });
  if (!allPassed) return false;
  // Later stages of the day are counted only here, once all chapters are passed. With a setting of
  // 3, the first two stages give no offer, the third goes on and the fourth no longer matches.
  Preferences::SetInt(NameOf(SPECIAL_BUY_POPUP_STAGE_PLAY_CNT), played);
  if (played != config.SpecialBuyOpenStageCnt) return false;

  // Who let it pass too often is left alone until a date.
  if (Preferences::GetInt(NameOf(SPECIAL_BUY_POPUP_CLOSE_CNT)) < config.SpecialBuyCloseCnt) return true;
  if (StoredTime(SPECIAL_BUY_POPUP_NEXT_WEEK) > today) return false;
  StoreTime(SPECIAL_BUY_POPUP_NEXT_WEEK, {});
  Preferences::SetInt(NameOf(SPECIAL_BUY_POPUP_CLOSE_CNT), 0);
  return true;
}

// True while the offer's time runs. The call that first finds it over clears the end time and adds
// one to the close count; clearing it is what keeps later calls from counting the same offer
// again.
bool GameSupport::SpecialBuyPopupWithRemainTime() {
  if (!IsOfferOnSale()) return false;
  const DateTime end = StoredTime(SPECIAL_BUY_POPUP_REMAIN_TIME);
  if (end == DateTime{}) return false;
  if (DateTime::Now() < end) return true;
  StoreTime(SPECIAL_BUY_POPUP_REMAIN_TIME, {});
  const std::string_view closed = NameOf(SPECIAL_BUY_POPUP_CLOSE_CNT);
  Preferences::SetInt(closed, Preferences::GetInt(closed) + 1);
  return false;
}

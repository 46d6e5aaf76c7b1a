/*
 * Plays the gains of a stage in two passes over one record: InitResult paints the screen as it
 * stood before the stage, then the routine Result plays the changes one after the other. Each bar
 * has a Track, whose shown value is advanced by Count and drawn in OnFixedStep. The account's bar
 * also obeys bContinue, which holds it while a new rank is told. A tap during the routine leads to
 * EndResult, which writes the final values at once. Both ways end in Finish, which brings up the
 * buttons.
 */
#include "game/ui/battle/UIBattleResultPopup.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "game/app/AppMgr.h"
#include "game/app/ResourceMgr.h"
#include "game/app/SoundManager.h"
#include "game/app/VoiceMgr.h"
#include "game/data/BookData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stages.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/state/GameResultData.h"
#include "game/ui/framework/Banners.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIBGUnit.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyCamera.h"
#include "game/ui/lobby/LobbyUIManager.h"

REGISTER_CLASS(UIBattleResultPopup)

// Texts
constexpr const char* kGain = "+{0:N0}";
// Sounds
constexpr int kBarSound = 58, kCharLevelSound = 34, kGoodsSound = 37, kBoxSound = 39;

const GameResultData& UIBattleResultPopup::Record() {
  return GameInfo::Instance().GameResultData();
}

static Texture* Icon(const std::string& path) {
  return LoadIcon(path + ".png");
}

static void EnableLobbyCamera(bool enable) {
  if (!Lobby::HasInstance()) return;
  if (LobbyCamera* camera = Lobby::Instance().lobbyCamera.get()) camera->EnableCamera(enable);
}

void UIBattleResultPopup::Plan(ScreenPlan& plan) const {
  plan.NoButton("OnClickClose").Length("kGoodsUnitList", 2).Cell("_ItemListInstance", "UIRewardBoxListSlot");
}

void UIBattleResultPopup::OnCreated() {
  Base::OnCreated();
  // The list pulls its count and its boxes through these two methods, so they are set ahead of the
  // UpdateList in InitRewards.
  _ItemListInstance->Shows(this, &UIBattleResultPopup::_GetItemElementCount, &UIBattleResultPopup::_UpdateItemListSlot);
}

void UIBattleResultPopup::OnEnabled() {
  // Fresh tracks have shown at kIdle, which keeps OnFixedStep from drawing a bar until its count
  // starts.
  _tracks = {};
  cardlist = {};
  _blevelupcardvoice = false;
  InitResult();
  Base::OnEnabled();
  // Has to follow InitResult, since the routine reads the character, the cards and the starting
  // levels loaded there.
  Run(Result(), _result);
  EnableLobbyCamera(false);
  mRetry = false;
}

void UIBattleResultPopup::OnDisabled() {
  Base::OnDisabled();
  _result = {};
  GameInfo::Instance().StageClearID = -1;  // it is told once
  // After a successful retry the camera stays off, because a stage is being entered.
  if (!mRetry) EnableLobbyCamera(true);
}

// ---- As it was before the stage

void UIBattleResultPopup::InitResult() {
  const GameResultData& record = Record();
  const GameInfo& info = GameInfo::Instance();
  _chardata = info.GetCharData(record.CharUID);
  for (std::size_t i = 0; i < cardlist.size(); ++i) cardlist[i] = info.GetCardData(record.CardUID[i]);
  // A false left from an earlier showing would stop both Count and OnFixedStep for the account
  // before the first point.
  bContinue = true;
  mStageData = Tables::Game().FindStage(record.StageID);
  if (!mStageData) return;

  _cardCondiType = static_cast<eSTAGE_CONDI>(mStageData->Condi_Type);
  // These three types are no condition on cards; with them the check is skipped and no box gets
  // the card flag.
  const bool asksForCards = _cardCondiType != eSTAGE_CONDI::NONE && _cardCondiType != eSTAGE_CONDI::INFLUENCE_CONDI &&
                            _cardCondiType != eSTAGE_CONDI::NOT_CHECK_CONDI;
  _cardCondiMissionClear =
      asksForCards && GameSupport::GetCardCondiCheck(_chardata.get(), _cardCondiType, mStageData->Condi_Value);
  for (const Part<TextLabel>& label : {kStageNameLabel, kStageNameLabel1, kStageNameLabel2})
    FLocalizeString::SetLabel(label, mStageData->Name);
  const bool hasPicture = mStageData->Icon.starts_with("Story/");
  if (hasPicture)
    kStagePicture->texture = ResourceMgr::Instance().LoadFromAssetBundle<Texture>("story", mStageData->Icon);
  // ShowBanner is reached for event stages alone, and its result then decides whether the picture
  // is shown.
  const bool ofEvent = mStageData->StageType == +eSTAGETYPE::STAGE_EVENT &&
                       ShowBanner(*kStagePicture, eBannerType::EVENT_STAGEBG, mStageData->TypeValue);
  kStagePicture.Show(hasPicture || ofEvent);
  if (hasPicture || ofEvent) FillScreen(*kStagePicture);
  InitUser();
  InitChar();
  InitCards();
  InitRewards();
  kConfirmBtn.Show(false);
  kRetryBtn.Show(false);
  if (LobbyUIManager* lobby = LobbyUIManager::Instance()) lobby->kBlackScene->SwitchOn(false);
}

bool UIBattleResultPopup::UserGained() {
  return Record().UserBeforeLevel != Record().UserAfterLevel || Record().UserBeforeExp != Record().UserAfterExp;
}

void UIBattleResultPopup::InitUser() {
  const GameResultData& record = Record();
  // shown starts at kIdle and not at 0, since 0 would already make OnFixedStep draw the bar with a
  // gain of "+0".
  Track& user = _tracks[kUser] = {record.UserBeforeLevel, record.UserBeforeExp, kIdle, {}};
  kUserLevelUp->SwitchOn(false);
  kUserIconTex->texture = GameSupport::GetUserMarkIconTexture();
  Fill(kUserGaugeUnit, UserGauge(user.level, user.exp));
  // With nothing gained no count will follow; the bar is drawn full and the text keeps what Fill
  // wrote.
  if (!UserGained()) kUserGaugeUnit->kGaugeSpr->fill = 1;
  FLocalizeString::SetLabel(kUserLevelLabel, std::to_string(user.level));
  FLocalizeString::SetLabel(kUserAddExpLabel, "");
}

void UIBattleResultPopup::InitChar() {
  kCharLevelUp->SwitchOn(false);
  if (!_chardata || !_chardata->TableData) return;
  const GameResultData& record = Record();
  // Must be set before CharGauge is called, which reads it for both the share and the highest
  // level.
  _curchargrade = record.CharBeforeGrade;
  Track& character = _tracks[kChar] = {record.CharBeforeLevel, record.CharBeforeExp, kIdle, {}};
  kCharIconTex->texture = Icon("Char/Full/Full_" + _chardata->TableData->Icon);
  FLocalizeString::SetLabel(kCharNameLabel, _chardata->TableData->Name);
  Fill(kCharGaugeUnit, CharGauge(character.level, character.exp));
  FLocalizeString::SetLabel(kCharLevelLabel, std::to_string(character.level));
  FLocalizeString::SetLabel(kCharAddExpLabel, "");
}

void UIBattleResultPopup::InitCards() {
  const GameResultData& record = Record();
  for (std::size_t i = 0; i < cardlist.size() && i < kCardOn.size(); ++i) {
    const CardData* card = cardlist[i].get();
    FLocalizeString::SetLabel(kCardAddExpLabel[i], "");
    kCardLevelUp[i]->SwitchOn(false);
    kCardOn[i]->SwitchOn(card);
    kCardOff[i]->SwitchOn(!card);
    if (!card) continue;
    // A card's track has the card's own index, 0 to 2; the character and the account follow at 3
    // and 4.
    Track& track = _tracks[i] = {record.CardFavorBeforeLevel[i], record.CardFavorBeforeExp[i], kIdle, {}};
    if (card->TableData) {
      kCardIconBGSpr[i]->sprite = "itembgSlot_weapon_" + std::to_string(card->TableData->Grade);
      kCardIconTex[i]->texture = Icon("Item/" + card->TableData->Icon);
    }
    kCardGaugeUnit[i]->InitGaugeUnit(GameSupport::GetCardFavorLevelExpGauge(card->TableID, track.level, track.exp));
    FLocalizeString::SetLabel(kCardLevelLabel[i], std::to_string(track.level));
  }
}

void UIBattleResultPopup::InitRewards() {
  constexpr eGOODSTYPE kGoods[] = {eGOODSTYPE::GOLD, eGOODSTYPE::ROOMPOINT};
  for (std::size_t i = 0; i < std::size(kGoods) && i < kGoodsUnitList.size(); ++i) {
    kGoodsUnitList[i]->SetActive(false);
    kGoodsUnitList[i]->InitGoodsUnit(kGoods[i], Record().Goods[+kGoods[i]], false, false);
    kGoodsUnitList[i]->kIconSpr->sprite = GameSupport::GetGoodsIconName(kGoods[i], false);
  }
  _rewarddatalist = GameInfo::Instance().RewardList();
  // bNew is the sign of a box still to be told: while it is false, _UpdateItemListSlot collects
  // the slots into _rewardlist.
  for (RewardData& reward : _rewarddatalist) reward.bNew = false;
  // Emptied before the update, because _UpdateItemListSlot only appends and the slots of an
  // earlier showing would remain.
  _rewardlist.clear();
  _ItemListInstance->UpdateList(true);
}

void UIBattleResultPopup::_UpdateItemListSlot(int index, UIRewardBoxListSlot& slot) {
  const RewardData& reward = _rewarddatalist[index];
  slot.UpdateSlot(index, 0, &reward);
  const std::vector<int>& multiples = Tables::Config().MultipleList;
  // A negative index turns into a huge size_t here and fails the range test below.
  const auto multiple = static_cast<std::size_t>(GameInfo::Instance().SelectMultipleIndex);
  // The first boxes, as many as the multiple says, carry the card flag: with a multiple of 3,
  // those at index 0, 1 and 2.
  if (_cardCondiMissionClear && multiple < multiples.size() && index < multiples[multiple])
    slot.kItemListSlot->SetCardTypeFlag(_cardCondiType, true);
  // A slot filled twice before Finish gets in twice; the IsOpen tests pass over the repeat.
  if (!reward.bNew) _rewardlist.emplace_back(&slot);
}

// ---- The gains, one after the other

Routine UIBattleResultPopup::Result() {
  const GameConfig& config = Tables::Config();
  const GameResultData& record = Record();
  co_yield Seconds(GetOpenAniTime());

  // The account, then the character
  SoundManager::Instance().PlayUISnd(kBarSound);
  if (UserGained()) {
    SetExpGainUserTween(config.ResultGaugeDuration);
    // Waits for more than the count: the last value must also have been drawn, which sets the
    // level, and the popup for a new rank must have let go of bContinue.
    co_yield Until([this] {
      return !Running(_tracks[kUser].run) && _tracks[kUser].level == Record().UserAfterLevel && bContinue;
    });
  }
  const bool levelUp = record.CharBeforeLevel != record.CharAfterLevel;
  if (_chardata && (levelUp || record.CharBeforeExp != record.CharAfterExp)) {
    SoundManager::Instance().PlayUISnd(kBarSound);
    SetExpGainCharTween(config.ResultGaugeDuration);
    // Character and cards don't wait for a popup, so a plain delay as long as the bar's count is
    // enough.
    co_yield Seconds(config.ResultGaugeDuration);
    if (levelUp) VoiceMgr::Instance().PlayChar(eVOICECHAR::GradeUp, _chardata->TableID);
  }

  for (int i = 0; _chardata && i < kCards; ++i) {
    const auto at = static_cast<std::size_t>(i);
    const bool gained = record.CardFavorBeforeLevel[at] != record.CardFavorAfterLevel[at] ||
                        record.CardFavorBeforeExp[at] != record.CardFavorAfterExp[at];
    if (!cardlist[at] || !gained) continue;
    SetExpGainCardTween(i, config.ResultGaugeDuration);
    co_yield Seconds(config.ResultGaugeDuration);
  }

  for (std::size_t i = 0; static_cast<int>(i) < _goodscount; ++i) {
    ShowGoods(i);
    SoundManager::Instance().PlayUISnd(kGoodsSound);
    co_yield Seconds(config.ResultGoodsDuration);
  }

  // A copy, because the routine pauses between boxes and a list update in the meantime may append
  // to _rewardlist, which could invalidate the loop's iterators.
  const std::vector<Ref<UIRewardBoxListSlot>> boxes = _rewardlist;
  for (const Ref<UIRewardBoxListSlot>& box : boxes) {
    if (!box || box->IsOpen()) continue;
    box->Open();
    SoundManager::Instance().PlayUISnd(kBoxSound);
    co_yield Seconds(config.ResultItemDuration);
  }

  Finish(GameSupport::IsTutorial());
  NotiCheck();
  // With the handle cleared, the next tap in OnClick_Confirm closes the popup instead of calling
  // EndResult.
  _result = {};
}

// Counts what a track has shown of its gain. The account's waits while its new rank is told.
Routine UIBattleResultPopup::Count(int track, int gain, float seconds) {
  Track& counted = _tracks[track];
  // The first start is kIdle, so -1. For a gain of 100, half the time gives -1 + 101 * 0.5 = 49.5,
  // cut to 49, and the full share gives 100. Values between -1 and 0 are cut to 0, so the first
  // step already leaves kIdle.
  const auto start = static_cast<float>(counted.shown);
  for (float share = 0; share < 1;) {
    if (track != kUser || bContinue) {
      // The cap makes the last share exactly 1, which ends the loop; a duration of 0 gets there in
      // one step.
      share = seconds > 0 ? std::min(share + Clock::kStepTime / seconds, 1.0f) : 1;
      counted.shown = static_cast<int>(start + (static_cast<float>(gain) - start) * share);
    }
    co_yield NextStep();
  }
}

void UIBattleResultPopup::StartCount(int track, int gain, float seconds) {
  // The handle is kept in the track, so that EndResult can stop the account's bar alone.
  Run(Count(track, gain, seconds), _tracks[track].run);
}
// Experience is a total over the levels, so the plain difference holds across a level-up: from 950
// to 1050 it counts 100, and DrawUser finds the level from the total.
void UIBattleResultPopup::SetExpGainUserTween(float ftime) {
  StartCount(kUser, Record().UserAfterExp - Record().UserBeforeExp, ftime);
}
void UIBattleResultPopup::SetExpGainCharTween(float ftime) {
  StartCount(kChar, Record().CharAfterExp - Record().CharBeforeExp, ftime);
}
void UIBattleResultPopup::SetExpGainCardTween(int i, float ftime) {
  const auto at = static_cast<std::size_t>(i);
  StartCount(i, Record().CardFavorAfterExp[at] - Record().CardFavorBeforeExp[at], ftime);
}

// A finished count keeps its last value, so its bar is drawn again at each further step; sounds
// and level-up marks hang on a change of level and don't repeat.
void UIBattleResultPopup::OnFixedStep() {
  if (_tracks[kUser].shown != kIdle && bContinue) DrawUser();
  if (_tracks[kChar].shown != kIdle) DrawChar();
  for (std::size_t i = 0; i < cardlist.size(); ++i)
    if (cardlist[i] && _tracks[i].shown != kIdle) DrawCard(i);
}

UIBattleResultPopup::Gauge UIBattleResultPopup::UserGauge(int level, int exp) const {
  return {GameSupport::GetAccountLevelExpGauge(level, exp), level >= Tables::Config().AccountMaxLevel};
}
// Reads _curchargrade, which is the grade from before the stage until EndResult takes over the
// present one.
UIBattleResultPopup::Gauge UIBattleResultPopup::CharGauge(int level, int exp) const {
  return {GameSupport::GetCharacterLevelExpGauge(level, _curchargrade, exp),
          level >= GameSupport::GetCharMaxLevel(_curchargrade)};
}

void UIBattleResultPopup::Fill(const Part<UIGaugeUnit>& unit, Gauge gauge) {
  unit->InitGaugeUnit(gauge.share);
  // A share of 0.25 is written as 25; at the last level a phrase takes the place of the number.
  unit->SetText(gauge.isMax ? Text(Phrase::kHighest) : Text(+eTEXTID::PERCENT_ONETWO_POINT_TEXT, {gauge.share * 100}));
}

void UIBattleResultPopup::ShowLevelUp(const Part<SceneObject>& mark, const Part<TextLabel>& levelLabel) {
  mark->SwitchOn(true);
  if (SceneObject* holder = levelLabel ? levelLabel->object().parent() : nullptr) GameSupport::TweenerPlay(*holder);
}

void UIBattleResultPopup::DrawUser() {
  Track& user = _tracks[kUser];
  const int total = user.exp + user.shown, level = GameSupport::GetAccountExpLevel(total);
  Fill(kUserGaugeUnit, UserGauge(level, total));
  FLocalizeString::SetLabel(kUserAddExpLabel, kGain, {user.shown});
  FLocalizeString::SetLabel(kUserLevelLabel, std::to_string(level));
  // One step may cross several levels: going from 10 straight to 12 gives a single popup, for 12.
  if (level == user.level) return;
  user.level = level;
  bContinue = false;
  ShowLevelUp(kUserLevelUp, kUserLevelLabel);
  // This stays on the screen during the pause, as OnFixedStep skips DrawUser while bContinue is
  // false.
  kUserGaugeUnit->InitGaugeUnit(0, 1);
  SceneObject* holder = kUserLevelLabel ? kUserLevelLabel->object().parent() : nullptr;
  // The popup is delayed by the length of the level label's tween, or by 0 if the label has no
  // parent.
  Later("InvokeShowUserRankUp", holder ? GameSupport::GetMaxTweenerDuration(*holder) : 0,
        &UIBattleResultPopup::InvokeShowUserRankUp);
}

void UIBattleResultPopup::InvokeShowUserRankUp() {
  ShowRankUp(_tracks[kUser].level);
}

void UIBattleResultPopup::ShowRankUp(int level) {
  // Stored before ShowUI, so that the level is in place when the popup opens.
  UIValue::Instance().SetValue(UIValue::EParamType::UserLevel, level);
  bContinue = !_manager || !_manager->GetUI("UserRankUpPopup");  // who isn't told needn't wait
  // bContinue can be false here only when _manager is set, so the pointer needs no further test.
  if (!bContinue) _manager->ShowUI("UserRankUpPopup", true);
}

// _chardata needs no test, since Result starts this count only with a character.
void UIBattleResultPopup::DrawChar() {
  Track& character = _tracks[kChar];
  const int total = character.exp + character.shown, level = GameSupport::GetCharacterExpLevel(total, _curchargrade);
  Fill(kCharGaugeUnit, CharGauge(level, total));
  FLocalizeString::SetLabel(kCharAddExpLabel, kGain, {character.shown});
  FLocalizeString::SetLabel(kCharLevelLabel, std::to_string(level));
  if (level == character.level) return;
  // Takes the old and the new level, so it must come before character.level is overwritten.
  GameSupport::IsCharOpenSkillSlot(*_chardata, character.level, level);
  SoundManager::Instance().PlayUISnd(kCharLevelSound);
  character.level = level;
  ShowLevelUp(kCharLevelUp, kCharLevelLabel);
}

void UIBattleResultPopup::DrawCard(std::size_t i) {
  Track& track = _tracks[i];
  const int card = cardlist[i]->TableID, total = track.exp + track.shown;
  const int level = GameSupport::GetCardFavorLevel(card, total);
  kCardGaugeUnit[i]->InitGaugeUnit(GameSupport::GetCardFavorLevelExpGauge(card, level, total));
  FLocalizeString::SetLabel(kCardAddExpLabel[i], kGain, {track.shown});
  FLocalizeString::SetLabel(kCardLevelLabel[i], std::to_string(level));
  if (level == track.level) return;
  track.level = level;
  ShowLevelUp(kCardLevelUp[i], kCardLevelLabel[i]);
  const auto book = GameInfo::Instance().GetCardBookData(card);
  // The book is tested first, so a card without one doesn't use up the one voice line of this
  // showing.
  if (!book || std::exchange(_blevelupcardvoice, true)) return;
  const bool full = GameSupport::IsCardOpenTerms_Favor(*book);
  VoiceMgr::Instance().PlaySupporter(full ? eVOICESUPPORTER::FavorMax : eVOICESUPPORTER::FavorUp, card);
}

void UIBattleResultPopup::ShowGoods(std::size_t i) {
  if (i >= kGoodsUnitList.size()) return;
  kGoodsUnitList[i]->SetActive(true);
  if (SceneObject* holder = kGoodsUnitList[i]->object().parent()) GameSupport::TweenerPlay(*holder);
}

// ---- All told

void UIBattleResultPopup::EndResult(bool buser) {
  const GameResultData& record = Record();
  // The count is stopped before shown returns to kIdle; if it still ran, it would write a new
  // value and OnFixedStep would draw over the final one.
  Halt(_tracks[kUser].run);
  _tracks[kUser].shown = kIdle;
  _tracks[kUser].level = record.UserAfterLevel;
  Fill(kUserGaugeUnit, UserGauge(record.UserAfterLevel, record.UserAfterExp));
  FLocalizeString::SetLabel(kUserAddExpLabel, kGain, {record.UserAfterExp - record.UserBeforeExp});
  FLocalizeString::SetLabel(kUserLevelLabel, std::to_string(record.UserAfterLevel));
  kUserLevelUp->SwitchOn(record.UserBeforeLevel != record.UserAfterLevel);
  // A rank popup planned by DrawUser would otherwise come again after the one that OnClick_Confirm
  // shows.
  DropCalls("InvokeShowUserRankUp");
  // Result keeps running in this case: its wait for the account ends when bContinue is set again,
  // and the character comes next.
  if (buser) return;

  // Stopped before the other bars are settled, or the routine would start new counts over their
  // final values.
  Halt(std::exchange(_result, {}));
  Halt(_tracks[kChar].run);
  _tracks[kChar].shown = kIdle;
  if (_chardata) {
    // The track holds the last level drawn, so the range covers just the levels that the tap
    // skipped.
    GameSupport::IsCharOpenSkillSlot(*_chardata, _tracks[kChar].level, record.CharAfterLevel);
    _curchargrade = _chardata->Grade;
    Fill(kCharGaugeUnit, CharGauge(record.CharAfterLevel, record.CharAfterExp));
    FLocalizeString::SetLabel(kCharAddExpLabel, kGain, {record.CharAfterExp - record.CharBeforeExp});
    FLocalizeString::SetLabel(kCharLevelLabel, std::to_string(record.CharAfterLevel));
    kCharLevelUp->SwitchOn(record.CharBeforeLevel != record.CharAfterLevel);
  }
  for (std::size_t i = 0; i < cardlist.size(); ++i) {
    Halt(_tracks[i].run);
    _tracks[i].shown = kIdle;
    if (!cardlist[i]) continue;
    const int level = record.CardFavorAfterLevel[i], exp = record.CardFavorAfterExp[i];
    kCardGaugeUnit[i]->InitGaugeUnit(GameSupport::GetCardFavorLevelExpGauge(cardlist[i]->TableID, level, exp));
    FLocalizeString::SetLabel(kCardAddExpLabel[i], kGain, {exp - record.CardFavorBeforeExp[i]});
    FLocalizeString::SetLabel(kCardLevelLabel[i], std::to_string(level));
    kCardLevelUp[i]->SwitchOn(record.CardFavorBeforeLevel[i] != level);
  }
  // Goods that are already switched on are left alone, so their tween doesn't start again.
  for (std::size_t i = 0; static_cast<int>(i) < _goodscount && i < kGoodsUnitList.size(); ++i)
    if (!kGoodsUnitList[i]->object().ownSwitch()) ShowGoods(i);
  for (const Ref<UIRewardBoxListSlot>& box : _rewardlist)
    if (box && !box->IsOpen()) box->Open();
  SoundManager::Instance().PlayUISnd(kBoxSound);
  Finish(GameSupport::IsInLobbyTutorial());
}

void UIBattleResultPopup::Finish(bool inTutorial) {
  // Set before the refresh, so that slots filled by it no longer go into _rewardlist.
  for (RewardData& reward : _rewarddatalist) reward.bNew = true;
  _ItemListInstance->RefreshNotMove();
  if (GameSupport::IsShowSpecialBuyPopup() && _manager) _manager->ShowUI("SpecialBuyPopup", true);
  kConfirmBtn.Show(true);
  const bool bonus = mStageData && mStageData->StageType == +eSTAGETYPE::STAGE_EVENT_BONUS;
  if (!inTutorial && !bonus) kRetryBtn.Show(true);
}

void UIBattleResultPopup::OnClick_Confirm() {
  // Taps are dropped while the popup closes or either animation plays, so one during the opening
  // can't skip the gains.
  if (bClose() || IsPlayAnimtion(0) || IsPlayAnimtion(1)) return;
  const int after = Record().UserAfterLevel;
  if (Running(_result)) {
    // A tap ends the counting. When that reaches a rank which wasn't told yet, the rest waits for its popup.
    const bool newRank = after != Record().UserBeforeLevel && (after != _tracks[kUser].level || !bContinue);
    // Going from rank 10 to 11, a tap while 10 is shown settles just the account. Once the popup
    // has closed, 11 is shown and bContinue is true, so the next tap ends all the rest.
    EndResult(newRank);
    if (newRank) ShowRankUp(after);
    return;
  }
  SetUIActive(false, true);
  if (GameSupport::IsInLobbyTutorial()) GameSupport::ShowTutorial();
}

bool UIBattleResultPopup::IsBackButton() const {
  return !_manager || !_manager->IsActiveUI("UserRankUpPopup");
}

/*
 * Shows one supporter of the book: her picture small or large, her texts, her favour with its
 * rewards, and the way to her scene. InitComponent looks up the table row and the account's record
 * for the id in UIValue and goes back to the small, plain picture; Renewal then draws the page
 * from these two and _bwake. The taps for the awakened picture and for the scene end in Renewal,
 * as does a granted reward. The mark of a new scene lives in Preferences under FavorKey and goes
 * when the scene is opened.
 */
#include "engine/base/Random.h"
#include "engine/services/Preferences.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/ResourceMgr.h"
#include "game/app/VoiceMgr.h"
#include "game/data/BookData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Rows.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/scenario/ScenarioMgr.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIGaugeUnit.h"
#include "game/ui/inventory/book/BookEntries.h"
#include "game/ui/inventory/book/BookPage.h"
#include "game/ui/lobby/LobbyScreens.h"

// A supporter that the account has had: who she is, what her favour brings, and the scene that it opens at last.
class UIBookCardInfoPopup : public BookEntryPage {
  CLASS(UIBookCardInfoPopup, BookEntryPage)
 public:
  Part<TextureView> kCardTex;   // a tap makes it large, another one small again
  Part<SceneObject> kLargeObj;  // over the whole screen
  Part<TextureView> kLargeTex;
  Part<AtlasSprite> kGradeSpr;
  Part<TextLabel> kSecondArtLabel;
  Part<PushButton> kCvPlayBtn, kFavorBtn;
  Part<AtlasSprite> kFavorNoticeSpr;
  Part<TextLabel> kFavorLevelLabel;
  Part<UIGaugeUnit> kFavorGaugeUnit;
  // By level, from the first
  std::vector<Part<PushButton>> kFavorRewardBtnList;
  std::vector<Part<TextLabel>> kFavorRewardLabelList;
  std::vector<Part<AtlasSprite>> kFavorRewardSprList;  // it can be taken

  void OnClick_CvPlayBtn();
  void OnClick_ViewBtn() { OnClick_CardBtn(); }
  void OnClick_CardBtn();
  void OnClick_ChangeBtn();  // the awakened picture
  void OnClick_FavorBtn();
  void OnClick_FavorRewardBtn(int level);
  // The shrinking clip still needs the large picture, so OnClick_CardBtn leaves it on and this
  // operation switches it off.
  void IsSmallAgain() { kLargeObj->SwitchOn(false); }

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  bool IsBackButton() const override;

 private:
  // The values are the clip numbers given to PlayAnimtion, so their order has to match the clips
  // of the popup; kClips is their count.
  enum Clip { kOpen, kClose, kSmall, kLarge, kClips };

  eBookGroup Group() const override { return eBookGroup::Supporter; }
  // UIBookListSlot builds the same key by hand for its notice, so both have to change together.
  // Card 12 gives NCardBook_Favor_12.
  std::string FavorKey() const { return "NCardBook_Favor_" + std::to_string(_cardtabledata->ID); }
  bool IsSpecial() const { return _cardtabledata->Grade > 2; }  // it speaks, and may have a scene
  bool HasScene() const { return IsSpecial() && ScenarioMgr::Instance().Has(_cardtabledata->ScenarioGroupID); }
  bool IsTaken(int level) const;
  void ShowFavor();
  void ShowFavorRewards();
  void ShowFavorNotice();
  void OnNetFavorRewardCardBook(int result, const PktMsgType* reply);

  const GameTable::Card::Param* _cardtabledata = nullptr;
  std::shared_ptr<CardBookData> _cardbookdata;
  bool _bwake = false, _bchange = false;  // it shows the awakened picture, and may
  bool _bLarge = false;
};
DESCRIBE(UIBookCardInfoPopup, kCardTex, kLargeObj, kLargeTex, kGradeSpr, kSecondArtLabel, kCvPlayBtn, kFavorBtn,
         kFavorNoticeSpr, kFavorLevelLabel, kFavorGaugeUnit, kFavorRewardBtnList, kFavorRewardLabelList,
         kFavorRewardSprList)
OPERATIONS(UIBookCardInfoPopup, OnClick_CvPlayBtn, OnClick_ViewBtn, OnClick_CardBtn, OnClick_ChangeBtn,
           OnClick_FavorBtn, OnClick_FavorRewardBtn, IsSmallAgain)
REGISTER_CLASS(UIBookCardInfoPopup)

void UIBookCardInfoPopup::InitComponent() {
  _cardtabledata = Tables::Game().FindCard(ShownID());
  _cardbookdata = GameInfo::Instance().GetCardBookData(ShownID());
  // The arrows come through here too, so the next supporter starts small and unawakened.
  _bwake = false;
  _bchange = _cardbookdata && _cardbookdata->IsOnFlag(eBookStateFlag::MAX_WAKE_AND_LV);
  _bLarge = false;
  IsSmallAgain();
  ShowNumber();
}

void UIBookCardInfoPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // The favour methods below read both pointers without a test of their own, so this return has to
  // stay ahead of them.
  if (!_cardtabledata || !_cardbookdata) return;
  constexpr int kSecondArt = 700'000;
  const GameTable::Card::Param& row = *_cardtabledata;
  ShowGrade(kGradeSpr, row.Grade);
  // The suffix picks the picture: an Icon of abc gives Card/abc_0.png, or Card/abc_1.png when
  // awakened.
  kCardTex->texture = ResourceMgr::Instance().LoadFromAssetBundle<Texture>(
      "card", FLocalizeString::Filled("Card/{0}_{1}.png", {row.Icon, _bwake ? 1 : 0}));
  kLargeTex->texture = kCardTex->texture;
  ShowWords(row.Name, {500'000, 600'000, 800'000, 900'000});
  FLocalizeString::SetLabel(kSecondArtLabel, row.Name + kSecondArt);
  kCvPlayBtn.Show(IsSpecial() && AssetBundleMgr::Instance().IsLoadedAssetBundle("voicesupporter01"));
  kFavorBtn.Show(HasScene());
  ShowFavor();
  ShowFavorRewards();
  ShowFavorNotice();
}

// ---- Her favour

bool UIBookCardInfoPopup::IsTaken(int level) const {
  // The flags of the rewards follow one another, so level 3 is two past FAVOR_RWD_GET_1. Levels
  // count from 1; 0 would hit the value before the first flag.
  return _cardbookdata->IsOnFlag(static_cast<eBookStateFlag>(+eBookStateFlag::FAVOR_RWD_GET_1 + level - 1));
}

void UIBookCardInfoPopup::ShowFavor() {
  const int level = _cardbookdata->FavorLevel, highest = Tables::Config().CardFavorMaxLevel;
  const float next = GameSupport::GetCardFavorLevelExpGauge(_cardtabledata->ID, level, _cardbookdata->FavorExp);
  FLocalizeString::SetLabel(kFavorLevelLabel, std::to_string(level));
  // The gauge runs over all levels: level 2 with next at 0.5 and a highest level of 5 gives 2.5 /
  // 5, half full.
  kFavorGaugeUnit->InitGaugeUnit((static_cast<float>(level) + next) / static_cast<float>(highest));
  // Stays true if the highest level is reached and no listed reward is left to take; the gauge is
  // hidden then.
  bool allTaken = level == highest;
  for (int i = 0; i < static_cast<int>(kFavorRewardBtnList.size()); ++i) {
    // At level 2 with the first reward taken, button 0 is hidden, button 1 can be pressed, and
    // button 2 is shown but switched off.
    const bool reached = level > i, taken = IsTaken(i + 1);
    kFavorRewardBtnList[i].Show(!reached || !taken);
    kFavorRewardBtnList[i]->SwitchOn(reached && !taken);
    kFavorRewardSprList[i].Show(reached && !taken);
    allTaken = allTaken && taken;
  }
  kFavorGaugeUnit.Show(!allTaken);
}

void UIBookCardInfoPopup::ShowFavorRewards() {
  for (int i = 0; i < static_cast<int>(kFavorRewardLabelList.size()); ++i) {
    // The table counts levels from 1, the labels from 0. A missing row, or a reward that isn't
    // cash, leaves the label as it was.
    const auto* level = Tables::Game().FindLevelUp([&](const GameTable::LevelUp::Param& row) {
      return row.Group == _cardtabledata->FavorGroup && row.Level == i + 1;
    });
    const auto* reward = level ? Tables::Game().FindRandom(level->Value1) : nullptr;
    if (reward && reward->ProductType == +eREWARDTYPE::GOODS && reward->ProductIndex == +eGOODSTYPE::CASH)
      FLocalizeString::SetLabel(kFavorRewardLabelList[i], +eTEXTID::STACK_COUNT_TXT, {reward->ProductValue});
  }
}

// Who has no scene to be seen would keep her mark for ever.
void UIBookCardInfoPopup::ShowFavorNotice() {
  const bool isNew = _cardbookdata->IsOnFlag(eBookStateFlag::MAX_FAVOR_LV) && Preferences::Has(FavorKey());
  kFavorNoticeSpr.Show(isNew && HasScene());
  if (isNew && !HasScene()) Preferences::Erase(FavorKey());
}

void UIBookCardInfoPopup::OnClick_FavorRewardBtn(int level) {
  // The level counts from 1 here, as IsTaken expects; a reward already taken sends no second
  // request.
  if (_cardbookdata && !bClose() && !IsTaken(level))
    GameInfo::Instance().Send_ReqFavorLvRewardCard(_cardbookdata->TableID, level,
                                                   Bound(this, &UIBookCardInfoPopup::OnNetFavorRewardCardBook));
}

void UIBookCardInfoPopup::OnNetFavorRewardCardBook(int result, const PktMsgType*) {
  if (result != 0) return;
  Renewal(false);
  MessageRewardListPopup::RewardListMessage(Text(+eTEXTID::REWARD_POPUP_TITLE), Text(+eTEXTID::REWARD_POPUP_TEXT),
                                            GameInfo::Instance().RewardList());
  RenewLobby({"TopPanel", "GoodsPopup"});
}

void UIBookCardInfoPopup::OnClick_FavorBtn() {
  using Param = UIValue::EParamType;
  constexpr int kNotYet = 3070;
  if (!_cardtabledata || !_cardbookdata || bClose()) return;
  // The button shows before her favour is full, so a tap that comes too soon is answered with a
  // message.
  if (!_cardbookdata->IsOnFlag(eBookStateFlag::MAX_FAVOR_LV) && !BookOpensEarly()) return Toast(kNotYet);
  UIValue& values = UIValue::Instance();
  // These values tell the popup which scene to show and with what background, so they have to be
  // set before it opens.
  values.SetValue(Param::ScenarioGroupID, _cardtabledata->ScenarioGroupID);
  values.SetValue(Param::ScenarioFavorBGStr, _cardtabledata->Icon + "_0");
  values.SetValue(Param::ScenarioFavorBGSprite, _cardtabledata->SpriteIcon);
  OpenScreen("BookCardCinemaPopup");
  // With the key gone, the Renewal that follows hides the notice.
  Preferences::Erase(FavorKey());
  Renewal(false);
}

// ---- Her picture and her voice

void UIBookCardInfoPopup::OnClick_ChangeBtn() {
  constexpr int kNotGrown = 3062;
  if (!_bchange && !BookOpensEarly()) return Toast(kNotGrown);
  _bwake = !_bwake;
  Renewal(false);
}

void UIBookCardInfoPopup::OnClick_CardBtn() {
  // A tap during any clip is dropped, so that _bLarge keeps in step with the picture.
  for (int clip = 0; clip < kClips; ++clip)
    if (IsPlayAnimtion(clip)) return;
  if (!_bLarge) kLargeObj->SwitchOn(true);
  PlayAnimtion(_bLarge ? kSmall : kLarge);
  _bLarge = !_bLarge;
}

// The back key makes the picture small before it closes the page.
bool UIBookCardInfoPopup::IsBackButton() const {
  if (IsPlayAnimtion(kSmall)) return false;
  if (!_bLarge) return true;
  // The query is const but has to start the clip, hence the cast. While the picture still grows
  // the call does nothing, yet the key is used up all the same.
  const_cast<UIBookCardInfoPopup*>(this)->OnClick_CardBtn();
  return false;
}

void UIBookCardInfoPopup::OnClick_CvPlayBtn() {
  if (_cardtabledata)
    VoiceMgr::Instance().PlaySupporter(static_cast<eVOICESUPPORTER>(Random::Whole(0, +eVOICESUPPORTER::Count)),
                                       _cardtabledata->ID);
}

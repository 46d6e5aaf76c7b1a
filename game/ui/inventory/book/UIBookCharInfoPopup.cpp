/*
 * Shows one heroine of the player with her drawn figure, her texts, her voice, the scene of her
 * joining and the one that her training opens. InitComponent looks up her row and has her drawn
 * through RenderTargetChar; Renewal fills the texts, buttons and marks. Step ends in ShowPage,
 * which runs both again for the next heroine. Two keys in Preferences hold what is still new about
 * her: one goes as soon as the page is drawn, the other when her scene is opened or when she has
 * none.
 */
#include <algorithm>

#include "engine/base/Random.h"
#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/AssetBundleMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/VoiceMgr.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Characters.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/story/scenario/ScenarioMgr.h"
#include "game/ui/character/CharViewer.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/inventory/book/BookEntries.h"
#include "game/ui/inventory/book/BookPage.h"
#include "game/ui/lobby/LobbyScreens.h"

// A heroine of the player, who she is, and the scene that she shares with those who trained her long enough.
class UIBookCharInfoPopup : public BookPage {
  CLASS(UIBookCharInfoPopup, BookPage)
 public:
  Part<TextureView> kCharTex;
  Part<PushButton> kCvPlayBtn, kReplayBtn, kFavorBtn;
  Part<AtlasSprite> kFavorNoticeSpr;

  void OnClick_CvPlayBtn();
  void OnClick_ViewBtn();
  void OnClick_ReplayBtn();  // how she joined
  void OnClick_FavorBtn();

  void InitComponent() override;
  void Renewal(bool bChildren) override;
  void OnClickClose() override;

 private:
  void Step(int direction) override;
  // Reads _chartabledata without a test, so callers have to check it first. Heroine 7 gives
  // NCharBook_7 and NCharBook_Favor_7.
  std::string Key(const char* mark) const { return mark + std::to_string(_chartabledata->ID); }

  const GameTable::Character::Param* _chartabledata = nullptr;
};
DESCRIBE(UIBookCharInfoPopup, kCharTex, kCvPlayBtn, kReplayBtn, kFavorBtn, kFavorNoticeSpr)
OPERATIONS(UIBookCharInfoPopup, OnClick_CvPlayBtn, OnClick_ViewBtn, OnClick_ReplayBtn, OnClick_FavorBtn)
REGISTER_CLASS(UIBookCharInfoPopup)

constexpr char kNew[] = "NCharBook_", kNewFavor[] = "NCharBook_Favor_";

void UIBookCharInfoPopup::InitComponent() {
  _chartabledata = Tables::Game().FindCharacter(ShownID());
  // BookPage::OnDisabled undoes this and the next step: it destroys the render target and switches
  // the view off if it was off before.
  DrawHeroines();
  RenderTargetChar::Instance().InitRenderTargetChar(ShownID(), -1, false, eCharacterType::Character);
  ShowArrows(GameInfo::Instance().CharList().size() > 1);
}

void UIBookCharInfoPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  if (!_chartabledata) return;
  ShowWords(_chartabledata->Name, {300'000, 400'000, 500'000, 600'000});
  // Drawing the page counts as having seen her, so her mark as a new entry goes here.
  Preferences::Erase(Key(kNew));
  const auto heroine = GameInfo::Instance().GetCharDataByTableID(_chartabledata->ID);
  const bool hasScene = ScenarioMgr::Instance().Has(_chartabledata->ScenarioGroupID);
  const bool isOpen = heroine && GameSupport::IsCharOpenTerms_Favor(*heroine);
  if (isOpen && !hasScene) Preferences::Erase(Key(kNewFavor));  // there is nothing that would take the mark away
  kFavorNoticeSpr.Show(isOpen && Preferences::Has(Key(kNewFavor)));
  // Shown even while her scene is still shut; OnClick_FavorBtn then tells the level that it needs.
  kFavorBtn.Show(hasScene);
  kCvPlayBtn.Show(AssetBundleMgr::Instance().IsLoadedAssetBundle("voicechar01"));
  kReplayBtn.Show(!_chartabledata->BuyDrt.empty());
}

void UIBookCharInfoPopup::OnClick_FavorBtn() {
  using Param = UIValue::EParamType;
  constexpr int kOpensAt = 3153;
  if (!_chartabledata || bClose()) return;
  const auto heroine = GameInfo::Instance().GetCharDataByTableID(_chartabledata->ID);
  if (heroine && !GameSupport::IsCharOpenTerms_Favor(*heroine) && !BookOpensEarly())
    return Toast(kOpensAt, {Tables::Config().CharOpenTermsLevel});
  UIValue& values = UIValue::Instance();
  values.SetValue(Param::ScenarioGroupID, _chartabledata->ScenarioGroupID);
  values.SetValue(Param::ScenarioFavorBGStr, "char_" + std::to_string(_chartabledata->ID) + "_0");
  values.SetValue(Param::ScenarioFavorBGSprite, _chartabledata->SpriteIcon);
  OpenScreen("BookCardCinemaPopup");
  Preferences::Erase(Key(kNewFavor));
  Renewal(false);
}

void UIBookCharInfoPopup::OnClick_ReplayBtn() {
  if (!_chartabledata || bClose()) return;
  // The callback captures nothing of the page, so it doesn't depend on the page still being there.
  DirectorUIManager::Instance().PlayCharBuy(_chartabledata->ID, [] {
    if (BaseCustomInput* input = AppMgr::Instance().CustomInput.get()) input->ShowCursor(true);
  });
}

void UIBookCharInfoPopup::OnClick_ViewBtn() {
  if (!bClose() && !IsMoving(kCharTex))
    CharViewer::ShowCharPopup(object().name, kCharTex->object(), kCharTex->object().parent());
}

void UIBookCharInfoPopup::OnClick_CvPlayBtn() {
  if (_chartabledata)
    VoiceMgr::Instance().PlayChar(static_cast<eVOICECHAR>(Random::Whole(1, +eVOICECHAR::Count)), _chartabledata->ID);
}

// Through all of them by their ids, whatever order the list showed.
void UIBookCharInfoPopup::Step(int direction) {
  auto& heroines = GameInfo::Instance().CharList();
  const int count = static_cast<int>(heroines.size());
  if (count == 0) return;
  // The list is held by reference, so this sorts the one in GameInfo itself, and its new order
  // stays after the step.
  std::ranges::stable_sort(heroines, {}, &CharData::TableID);
  const auto shown = std::ranges::find(heroines, ShownID(), &CharData::TableID);
  // If the heroine shown isn't in the list, the step lands at one of its ends: back from 0 gives
  // the last, on from -1 gives the first.
  const int place = shown != heroines.end() ? static_cast<int>(shown - heroines.begin()) : direction < 0 ? 0 : -1;
  ShowPage(heroines[(place + direction + count) % count]->TableID);
}

void UIBookCharInfoPopup::OnClickClose() {
  // The list shows her notice mark, which this page may have removed, so it has to be renewed.
  RenewLobby({"BookCharListPopup"});
  Base::OnClickClose();
}

/*
 * Runs the shared message popup, from filling it in to passing on the player's answer. Each Init
 * method calls Show, which opens the popup and wipes the former contents, and then switches on the
 * parts it needs. Buttons lead to Answer, which closes the popup and runs the callback. OK and
 * yes/no requests that arrive while the object is live go into PopupList, and OnClose takes out
 * one at a time. Meanwhile the popup keeps a running fight paused and the pointer visible.
 */
#include "game/ui/framework/UIMessagePopup.h"

#include "engine/services/Preferences.h"
#include "game/app/AppMgr.h"
#include "game/app/BaseCustomInput.h"
#include "game/app/Config.h"
#include "game/battle/world/World.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Items.h"
#include "game/data/GameTable_Stores.h"
#include "game/room/figure/GameScreenShot.h"
#include "game/state/GameInfo.h"
#include "game/ui/battle/GameUIManager.h"
#include "game/ui/framework/Icons.h"
#include "game/ui/framework/MessageToastPopup.h"
#include "game/ui/framework/WaitPopup.h"
#include "game/ui/store/MoneyShop.h"
#include "game/ui/title/IAPManager.h"

// Texts
constexpr int kPictureSaved = 1422;

REGISTER_CLASS(UIMessagePopup)

void UIMessagePopup::OnCreated() {
  kCheckToggle->EventCallBack = [](int, SelectEvent) { return true; };
  Base::OnCreated();
}

static BaseCustomInput* PlayersInput() {
  return AppMgr::HasInstance() ? AppMgr::Instance().CustomInput.get() : nullptr;
}

// More than a test: it asks the fight to pause and returns the result. The conditions before that
// call keep it from being made without a fight or a world, or in a PvP stage.
static bool PausesFight() {
  GameUIManager* fight = GameUIManager::Instance();
  const World* world = World::Current();
  return fight && world && world->StageType != eSTAGETYPE::STAGE_PVP && fight->PauseFight();  // bouts go on
}

// A fight hides the pointer. Nobody can read and fight: its pause opens behind the notice.
void UIMessagePopup::OnEnabled() {
  Base::OnEnabled();
  PausesFight();
  BaseCustomInput* input = PlayersInput();
  // Remembered only if the pointer was hidden, so that OnDisabled doesn't hide one that was there
  // before.
  _bringsPointer = input && !input->IsShowCursor;
  if (_bringsPointer) input->ShowCursor(true);
}

// It may have come while the fight couldn't be paused yet.
void UIMessagePopup::OnFrame() {
  Base::OnFrame();
  // Asked on each frame until the popup closes. Once the pause has opened, the pointer is no
  // longer this popup's to hide.
  if (!bClose() && PausesFight()) _bringsPointer = false;  // the pause needs it, too
}

void UIMessagePopup::OnDisabled() {
  Base::OnDisabled();
  BaseCustomInput* input = PlayersInput();
  // The exchange resets the flag even when there is no input left to tell.
  if (std::exchange(_bringsPointer, false) && input) input->ShowCursor(false);
  IgnoreBGBtn = false;
  m_Anim = true;
  MessagePopup::IsActive = false;
}

void UIMessagePopup::SetUIActive(bool bActive, bool bAnimation) {
  // Set before the base class acts. In this class only OnDisabled clears it, so it stays true
  // while the closing clip runs.
  if (bActive) MessagePopup::IsActive = true;
  Base::SetUIActive(bActive, bAnimation);
  // A clip that was broken off may have left it scaled.
  if (!bAnimation) kRoot->SetLocalScale(Vec3::One());
}

// Requests with an answer wait while it is open, and while it closes.

void UIMessagePopup::InitMessagePopupOK(PopupData data, bool bAni) {
  data.Type = PopupData::eType::OK;
  // Only the data is kept, not bAni. The live object covers the closing clip, too, so a request
  // made by an answer waits for its turn.
  if (object().Live()) return PopupList.push_back(std::move(data));
  Show(data.strTitle, data.strText, bAni);
  ShowAnswers(data);
}

void UIMessagePopup::InitMessagePopupYN(PopupData data, bool bAni, bool includeCloseBtn) {
  data.Type = PopupData::eType::YN;
  if (object().Live()) return PopupList.push_back(std::move(data));
  Show(data.strTitle, data.strText, bAni);
  ShowAnswers(data);
  kCloseBtn->SwitchOn(includeCloseBtn);
}

void UIMessagePopup::InitMessageItemPopupYN(PopupData data) {
  data.Type = PopupData::eType::YN;
  if (object().Live()) return PopupList.push_back(std::move(data));
  Show(data.strTitle, data.strText, true);
  ShowAnswers(data);
  ShowItemCost(data);
}

void UIMessagePopup::ShowNextPopup() {
  if (PopupList.empty()) return;
  // Taken off the list before it is shown. The others stay until this one has closed in its turn.
  PopupData next = std::move(PopupList.front());
  PopupList.pop_front();
  if (next.Type == PopupData::eType::OK)
    InitMessagePopupOK(std::move(next));
  else if (next.lItemUID != 0)
    InitMessageItemPopupYN(std::move(next));
  else
    InitMessagePopupYN(std::move(next));
}

void UIMessagePopup::OnClose() {
  Base::OnClose();
  ShowNextPopup();
}

// What it shows

void UIMessagePopup::Show(const std::string& title, const std::string& text, bool bAni) {
  m_Anim = bAni;
  WaitPopup::EndFadeOut();
  MessagePopup::ShowMessagePopup(bAni);
  // Has to run before the callers fill anything in, since it drops the callbacks and hides the
  // optional parts. Whatever a form needs is set after Show returns.
  Init();
  FLocalizeString::SetLabel(kTitle, title);
  FLocalizeString::SetLabel(kText, text);
  kText.Show(true);
}

void UIMessagePopup::Init() {
  _storeItem = nullptr;
  CallBackOK = CallBackYes = CallBackNo = CallBackClose = {};
  for (Part<PushButton>* button : {&kOKBtn, &kYesBtn, &kNoBtn}) (*button)->object().SwitchOn(false);
  for (Part<SceneObject>* part :
       {&kCloseBtn, &kItemInfoObj, &kBuyBtn, &kWebCashPaymentBtn, &kWebSpecifiedBtn, &kScreenShotBtn})
    (*part)->SwitchOn(false);
  kGoodsUnit.Show(false);
  kScenarioTextList.Show(false);
  kPriceLabel.Show(false);
  // The parent is switched, not the toggle alone, and ShowAnswers switches the same parent on
  // again.
  if (kCheckToggle) kCheckToggle->object().parent()->SwitchOn(false);
}

void UIMessagePopup::ShowAnswers(const PopupData& data) {
  // Decides the buttons: a question gets yes and no, a notice only OK. It also tells the goods
  // unit which of the two it is in.
  const bool asks = data.Type == PopupData::eType::YN;
  IgnoreBGBtn = data.IgnoreBGBtn;
  kOKBtn.Show(!asks);
  kYesBtn.Show(asks);
  kNoBtn.Show(asks);
  FLocalizeString::SetLabel(kOKLabel, data.strOKLabel);
  FLocalizeString::SetLabel(kYesLabel, data.strYesLabel);
  FLocalizeString::SetLabel(kNoLabel, data.strNoLabel);
  CallBackOK = data.CallBackOK;
  CallBackYes = data.CallBackYes;
  CallBackNo = data.CallBackNo;
  CallBackClose = data.CallBackClose;
  if (data.eGoodsType != eGOODSTYPE::NONE) {
    kGoodsUnit.Show(true);
    kGoodsUnit->InitGoodsUnit(data.eGoodsType, data.lGoodsCount, asks, false);  // a question tells a price
  }
  if (data.bCheck && kCheckToggle) {
    kCheckToggle->object().parent()->SwitchOn(true);
    // The box starts out selected each time it is shown.
    kCheckToggle->SetToggle(1, SelectEvent::Enable);
  }
}

void UIMessagePopup::ShowItemCost(const PopupData& data) {
  kItemInfoObj->SwitchOn(true);
  const int tableid = static_cast<int>(data.lItemUID);
  const GameTable::Item::Param* item = GameInfo::Instance().GameTable().FindItem(tableid);
  if (!item) return;
  kItemInfoIconTex->texture = LoadIcon("Item/" + item->Icon);
  const std::int64_t owned = GameInfo::Instance().GetItemIDCount(tableid);
  const FLocalizeString& texts = FLocalizeString::Instance();
  // Owning exactly enough counts as enough: 5 of 5 puts "5/5" into text 222, while 3 of 5 puts
  // "3/5" into text 225.
  const int colour = owned >= data.lItemCount ? 222 : 225;
  const std::string count = std::to_string(owned) + "/" + std::to_string(data.lItemCount);
  FLocalizeString::SetLabel(kItemInfoCntLabel, texts.GetText(colour, {count}));
}

// These replace what it shows.

void UIMessagePopup::InitMessagePopupTextLong(const std::string& title, const std::string& text,
                                              OnClickOKCallBack callbackClose) {
  // The text goes to the scrolling list instead, so the ordinary label stays empty and is hidden
  // again after Show has turned it on.
  Show(title, {}, true);
  kText.Show(false);
  kCloseBtn->SwitchOn(true);
  CallBackClose = std::move(callbackClose);
  kScenarioTextList.Show(true);
  kScenarioTextList->Clear();
  kScenarioTextList->Add(text);
  kScenarioTextList->SetPosition(0);
}

void UIMessagePopup::InitIAPMessagePopup(const std::string& title, const std::string& text,
                                         const GameTable::Store::Param* storeItem, OnClickOKCallBack callbackSuccess,
                                         OnClickOKCallBack callbackFailed) {
  Show(title, text, true);
  // Set after Show, whose Init would reset it to null.
  _storeItem = storeItem;
  CallBack_IAPSuccess = std::move(callbackSuccess);
  CallBack_IAPFailed = std::move(callbackFailed);
  kCloseBtn->SwitchOn(true);
  kBuyBtn->SwitchOn(true);
  const bool japan = AppMgr::Configuration().m_ServiceType == Config::eServiceType::Japan;
  kWebCashPaymentBtn->SwitchOn(japan);
  kWebSpecifiedBtn->SwitchOn(japan);
  // Without an item the buttons are still there, but no price is shown, and OnClick_IAPBtn buys
  // nothing.
  if (!storeItem) return;
  kPriceLabel.Show(true);
  const std::string price = IAPManager::Instance().PriceText(storeItem->AOS_ID);
  FLocalizeString::SetLabel(kPriceLabel, FLocalizeString::Instance().GetText(+eTEXTID::GOODSTEXT, {price}));
}

void UIMessagePopup::InitScreenShotPopup(const std::string& title, const std::string& text) {
  Show(title, text, true);
  kCloseBtn->SwitchOn(true);
  kScreenShotBtn->SwitchOn(true);
  // Attached at the first request and kept for later ones.
  if (!_gameScreenShot) _gameScreenShot = object().Attach<GameScreenShot>();
}

// Buttons

// Closing comes first: what the answer asks next waits until this is closed. The next request may replace the
// callbacks. A tap while it closes answers nothing.
void UIMessagePopup::Answer(OnClickOKCallBack callback) {
  if (bClose()) return;
  SetUIActive(false, m_Anim);
  if (callback) callback();
}

void UIMessagePopup::OnClickBG() {
  if (IgnoreBGBtn) return;
  // The visible button decides. The forms with neither OK nor No end up with CallBackNo, which
  // Init has emptied, so the tap just closes them.
  Answer(kOKBtn->object().ownSwitch() ? CallBackOK : CallBackNo);
}

// By its cross or the back key. A question that a tap beside it can't dismiss waits for its answer.
void UIMessagePopup::OnClickClose() {
  // All three must hold: taps beside it are ignored, there is no close callback and the cross is
  // hidden. If one of them fails, the popup closes with CallBackClose, not with the No answer.
  const bool mustBeAnswered = IgnoreBGBtn && !CallBackClose && !kCloseBtn->ownSwitch();
  if (!mustBeAnswered) Answer(CallBackClose);
}

void UIMessagePopup::OnClick_IAPBtn() {
  // The product and callbacks are captured as copies, because Answer closes the popup before it
  // runs this, and a following request may have replaced the members by then.
  Answer([product = _storeItem, bought = CallBack_IAPSuccess, failed = CallBack_IAPFailed] {
    const auto credited = [bought](int, const PktMsgType*) {
      if (bought) bought();
    };
    if (product) IAPManager::Instance().Buy(*product, credited, failed);
  });
}

void UIMessagePopup::OnClick_WebCashPaymentBtn() {
  MoneyShop::ShowPaymentLaw();
}

void UIMessagePopup::OnClick_WebSpecifiedBtn() {
  MoneyShop::ShowCommerceLaw();
}

void UIMessagePopup::OnClick_ScreenShotBtn() {
  // Without the helper the button only closes the popup. With it the popup stays open, and the
  // toast comes from the callback handed to the helper.
  if (!_gameScreenShot) return SetUIActive(false, m_Anim);
  _gameScreenShot->ScreenShotSaveToAlbum(
      [] { MessageToastPopup::Show(FLocalizeString::Instance().GetText(kPictureSaved), true); });
}

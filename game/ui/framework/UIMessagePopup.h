/*
 * Declares the message popup, the requests it takes and the state behind them. Requests with an
 * answer arrive as PopupData and can wait in a queue, while long texts, purchases and screenshots
 * are passed as plain arguments and shown at once. The callbacks of the current request live in
 * members, which each new request overwrites, so an answer has to carry its own copy.
 */
#pragma once
#include <deque>

#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/UIGoodsUnit.h"

class GameScreenShot;
struct PktMsgType;

// The one popup that asks and tells, in the forms that MessagePopup offers. While it is open, requests with an answer
// wait; the others replace what it shows.
class UIMessagePopup : public FComponent {
  CLASS(UIMessagePopup, FComponent)
 public:
  using OnClickOKCallBack = MessagePopup::OnClick;

  // What a request with an answer asks.
  struct PopupData {
    enum class eType : std::uint8_t { OK, YN };
    eType Type = eType::OK;
    std::string strTitle, strText;
    std::string strOKLabel, strYesLabel, strNoLabel;
    // NONE leaves the goods unit hidden. With another type, lGoodsCount is the amount shown, for a
    // notice as well as for a question.
    eGOODSTYPE eGoodsType = eGOODSTYPE::NONE;
    std::int64_t lGoodsCount = 0;
    // A value other than 0 also makes a waiting question come back in the form with the item's
    // icon and count.
    std::int64_t lItemUID = 0;  // the table id of the items it costs
    // Compared with what the player owns. It only chooses how the count is displayed, and the yes
    // button stays available either way.
    std::int64_t lItemCount = 0;
    // Shows the check box, provided that the layout has one.
    bool bCheck = false;
    bool IgnoreBGBtn = false;
    // Each may be empty, and the answer then only closes the popup. CallBackClose belongs to the
    // cross and the back key.
    OnClickOKCallBack CallBackOK, CallBackYes, CallBackNo, CallBackClose;
  };

  Part<TextLabel> kTitle, kText;
  Part<UIGoodsUnit> kGoodsUnit;
  Part<PushButton> kOKBtn, kYesBtn, kNoBtn;
  Part<TextLabel> kOKLabel, kYesLabel, kNoLabel;
  Part<FToggle> kCheckToggle;  // shown and hidden with its parent
  Part<SceneObject> kCloseBtn, kScreenShotBtn;
  Part<SceneObject> kItemInfoObj;
  Part<TextureView> kItemInfoIconTex;
  Part<TextLabel> kItemInfoCntLabel;
  Part<ScrollText> kScenarioTextList;
  Part<SceneObject> kRoot;
  Part<SceneObject> kBuyBtn, kWebCashPaymentBtn, kWebSpecifiedBtn;
  Part<TextLabel> kPriceLabel;

  // Taken from each request with an answer, and reset to false when the popup is disabled.
  bool IgnoreBGBtn = false;  // a tap beside it does nothing

  void InitMessagePopupOK(PopupData data, bool bAni = true);
  // includeCloseBtn adds the cross, which also lets the back key close a question that ignores
  // taps beside it.
  void InitMessagePopupYN(PopupData data, bool bAni = true, bool includeCloseBtn = false);
  void InitMessageItemPopupYN(PopupData data);
  void InitMessagePopupTextLong(const std::string& title, const std::string& text, OnClickOKCallBack callbackClose);
  // storeItem is kept as a bare pointer until the next request, so the row must outlive the
  // popup's use of it.
  void InitIAPMessagePopup(const std::string& title, const std::string& text, const GameTable::Store::Param* storeItem,
                           OnClickOKCallBack callbackSuccess, OnClickOKCallBack callbackFailed);
  void InitScreenShotPopup(const std::string& title, const std::string& text);

  // Passed by value, so the answer still runs its own callback if closing brings up the next
  // request and replaces the member.
  void OnClickOK() { Answer(CallBackOK); }
  void OnClickYes() { Answer(CallBackYes); }
  void OnClickNo() { Answer(CallBackNo); }
  void OnClickBG();
  void OnClick_IAPBtn();
  void OnClick_WebCashPaymentBtn();
  void OnClick_WebSpecifiedBtn();
  void OnClick_ScreenShotBtn();

  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  void SetUIActive(bool bActive, bool bAnimation) override;
  void Renewal(bool) override {}
  void OnClickClose() override;
  void OnClose() override;

 private:
  void Show(const std::string& title, const std::string& text, bool bAni);
  // Returns the popup to its bare state: no buttons, no extra parts, no answer callbacks and no
  // store item.
  void Init();
  void ShowAnswers(const PopupData& data);
  void ShowItemCost(const PopupData& data);
  void ShowNextPopup();
  // Closes first and calls back second, and does nothing if the popup is already closing.
  void Answer(OnClickOKCallBack callback);

  OnClickOKCallBack CallBackOK, CallBackYes, CallBackNo, CallBackClose;
  // Kept apart from the answers above. Init leaves them alone, and InitIAPMessagePopup replaces
  // both each time.
  OnClickOKCallBack CallBack_IAPSuccess, CallBack_IAPFailed;
  std::deque<PopupData> PopupList;  // wait, the oldest first
  const GameTable::Store::Param* _storeItem = nullptr;
  Ref<GameScreenShot> _gameScreenShot;
  bool m_Anim = true;           // closes with its clip
  bool _bringsPointer = false;  // there was none before
};
DESCRIBE(UIMessagePopup, kTitle, kText, kGoodsUnit, kOKBtn, kYesBtn, kNoBtn, kOKLabel, kYesLabel, kNoLabel,
         kCheckToggle, kCloseBtn, kScreenShotBtn, kItemInfoObj, kItemInfoIconTex, kItemInfoCntLabel, kScenarioTextList,
         kRoot, kBuyBtn, kWebCashPaymentBtn, kWebSpecifiedBtn, kPriceLabel)
OPERATIONS(UIMessagePopup, OnClickOK, OnClickYes, OnClickNo, OnClickBG, OnClick_IAPBtn, OnClick_WebCashPaymentBtn,
           OnClick_WebSpecifiedBtn, OnClick_ScreenShotBtn)

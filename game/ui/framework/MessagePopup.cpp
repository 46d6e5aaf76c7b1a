/*
 * Offers short calls for the message popup of the current scene. Most fetch the popup, pack texts
 * and callbacks into a PopupData and give it to the Init method for that kind of message. If the
 * scene has no popup they return at once, and the callbacks are dropped without being called, so a
 * caller must not count on an answer. Told fills the data for messages with one button, Asked for
 * those with two.
 */
#include "game/ui/framework/MessagePopup.h"

#include "game/ui/framework/SceneScreen.h"
#include "game/ui/framework/UIMessagePopup.h"

static constexpr const char* kName = "MessagePopup";
using PopupData = UIMessagePopup::PopupData;

UIMessagePopup* MessagePopup::GetMessagePopup() {
  return SceneScreen<UIMessagePopup>(kName);
}

void MessagePopup::ShowMessagePopup(bool bAni) {
  ShowSceneScreen(kName, bAni);
}

void MessagePopup::ClosePopup() {
  UIMessagePopup* popup = GetMessagePopup();
  // OnClose runs only for a popup that is open, so this may be called at any time without closing
  // something twice.
  if (popup && popup->object().Live()) popup->OnClose();
}

// Fills only the OK side; the other fields keep their defaults, and callers add what they need
// before handing the data on.
static PopupData Told(const UIText& title, const UIText& text, const UIText& btn, MessagePopup::OnClick callbackok) {
  PopupData data;
  data.strTitle = title;
  data.strText = text;
  data.strOKLabel = btn;
  data.CallBackOK = std::move(callbackok);
  return data;
}

// The counterpart of Told for a choice. It fills the yes and no fields and leaves the OK ones
// alone, so it belongs with the YN variants of Init.
static PopupData Asked(const UIText& title, const UIText& text, const UIText& btnyes, const UIText& btnno,
                       MessagePopup::OnClick callbackyes, MessagePopup::OnClick callbackno) {
  PopupData data;
  data.strTitle = title;
  data.strText = text;
  data.strYesLabel = btnyes;
  data.strNoLabel = btnno;
  data.CallBackYes = std::move(callbackyes);
  data.CallBackNo = std::move(callbackno);
  return data;
}

// Differs from the overload below in that the button has the standard OK text, while animation and
// background button can be chosen.
void MessagePopup::OK(const UIText& title, const UIText& text, OnClick callbackok, bool playAni, bool ignoreBGBtn) {
  UIMessagePopup* popup = GetMessagePopup();
  if (!popup) return;
  PopupData data = Told(title, text, eTEXTID::OK, std::move(callbackok));
  data.IgnoreBGBtn = ignoreBGBtn;
  popup->InitMessagePopupOK(std::move(data), playAni);
}

void MessagePopup::OK(const UIText& title, const UIText& text, const UIText& btn, OnClick callbackok) {
  if (UIMessagePopup* popup = GetMessagePopup())
    popup->InitMessagePopupOK(Told(title, text, btn, std::move(callbackok)));
}

void MessagePopup::MustOK(const UIText& title, const UIText& text, OnClick callbackok, bool ignoreBGBtn) {
  UIMessagePopup* popup = GetMessagePopup();
  if (!popup) return;
  PopupData data = Told(title, text, eTEXTID::OK, std::move(callbackok));
  data.IgnoreBGBtn = ignoreBGBtn;
  // Closing gets the same callback as OK, so the caller is told whichever way the popup goes. It
  // is a copy, made after Told has taken the callback over; the parameter itself has been moved
  // from by then.
  data.CallBackClose = data.CallBackOK;
  popup->InitMessagePopupOK(std::move(data));
}

void MessagePopup::OKCANCEL(const UIText& title, const UIText& text, OnClick callbackyes, OnClick callbackno, bool bAni,
                            bool includeCloseBtn, bool ignoreBGBtn) {
  UIMessagePopup* popup = GetMessagePopup();
  if (!popup) return;
  // Uses the yes and no fields with the texts OK and CANCEL, so OK runs callbackyes and CANCEL
  // runs callbackno.
  PopupData data = Asked(title, text, eTEXTID::OK, eTEXTID::CANCEL, std::move(callbackyes), std::move(callbackno));
  data.IgnoreBGBtn = ignoreBGBtn;
  popup->InitMessagePopupYN(std::move(data), bAni, includeCloseBtn);
}

// YN and both CYN overloads form a chain: this one adds the standard captions, the next one adds
// "no goods", and the last one fetches the popup and shows it.
void MessagePopup::YN(const UIText& title, const UIText& text, OnClick callbackyes, OnClick callbackno) {
  CYN(title, text, eTEXTID::YES, eTEXTID::NO, std::move(callbackyes), std::move(callbackno));
}

void MessagePopup::CYN(const UIText& title, const UIText& text, const UIText& btnyes, const UIText& btnno,
                       OnClick callbackyes, OnClick callbackno) {
  // NONE with a count of 0 stands for a question that has no goods to show.
  CYN(title, text, btnyes, btnno, eGOODSTYPE::NONE, 0, std::move(callbackyes), std::move(callbackno));
}

void MessagePopup::CYN(const UIText& title, const UIText& text, const UIText& btnyes, const UIText& btnno,
                       eGOODSTYPE etype, std::int64_t count, OnClick callbackyes, OnClick callbackno) {
  UIMessagePopup* popup = GetMessagePopup();
  if (!popup) return;
  PopupData data = Asked(title, text, btnyes, btnno, std::move(callbackyes), std::move(callbackno));
  // Type and amount of the goods travel with the question; this method itself neither checks nor
  // spends them.
  data.eGoodsType = etype;
  data.lGoodsCount = count;
  popup->InitMessagePopupYN(std::move(data));
}

// Asks about one item, named by its uid, instead of goods. It has an Init method of its own, so
// the item fields must be filled here and not through CYN.
void MessagePopup::CYNItem(const UIText& title, const UIText& text, const UIText& btnyes, const UIText& btnno,
                           std::int64_t itemuid, std::int64_t count, OnClick callbackyes, OnClick callbackno) {
  UIMessagePopup* popup = GetMessagePopup();
  if (!popup) return;
  PopupData data = Asked(title, text, btnyes, btnno, std::move(callbackyes), std::move(callbackno));
  data.lItemUID = itemuid;
  data.lItemCount = count;
  popup->InitMessageItemPopupYN(std::move(data));
}

void MessagePopup::CYNCheck(const UIText& title, const UIText& text, const UIText& btnyes, const UIText& btnno,
                            OnClick callbackyes, OnClick callbackno) {
  UIMessagePopup* popup = GetMessagePopup();
  if (!popup) return;
  PopupData data = Asked(title, text, btnyes, btnno, std::move(callbackyes), std::move(callbackno));
  // The one difference from a plain CYN question; the popup reads this flag from the data.
  data.bCheck = true;
  popup->InitMessagePopupYN(std::move(data));
}

void MessagePopup::TextLong(const UIText& title, const UIText& text, bool ignoreBGBtn, OnClick callbackClose) {
  UIMessagePopup* popup = GetMessagePopup();
  if (!popup) return;
  // There is no PopupData here, so the flag is set on the popup itself, ahead of the Init call.
  popup->IgnoreBGBtn = ignoreBGBtn;
  popup->InitMessagePopupTextLong(title, text, std::move(callbackClose));
}

void MessagePopup::IAPMessage(const UIText& title, const UIText& text, const GameTable::Store::Param* storeItem,
                              OnClick callbackIAPSuccess, OnClick callbackIAPFailed) {
  UIMessagePopup* popup = GetMessagePopup();
  if (!popup) return;
  // The background button is ignored regardless of the caller. The purchase has two callbacks, one
  // for success and one for failure, and both go to the popup with the store item.
  popup->IgnoreBGBtn = true;
  popup->InitIAPMessagePopup(title, text, storeItem, std::move(callbackIAPSuccess), std::move(callbackIAPFailed));
}

void MessagePopup::ScreenShotPopup(const UIText& title, const UIText& text, OnClick) {
  UIMessagePopup* popup = GetMessagePopup();
  if (!popup) return;
  popup->IgnoreBGBtn = true;
  popup->InitScreenShotPopup(title, text);
}

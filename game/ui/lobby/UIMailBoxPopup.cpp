/*
 * Lists the account's mails and takes their rewards, singly or all together. Both ways meet in
 * Take, which copies the card book and sends the request. A successful reply with rewards opens
 * the reward message and renews the lobby's panels and this list; when that message reports back,
 * the copy goes to DirectorUIManager for the greetings of new cards. The rows are read straight
 * from GameInfo's mail list, so the popup has no list of its own to keep in step.
 */
#include "engine/base/Text.h"
#include "game/data/BookData.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTableEnums.h"
#include "game/data/MailData.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/framework/UIRewardListSlot.h"
#include "game/ui/lobby/LobbyScreens.h"
#include "game/ui/lobby/NotificationManager.h"

class UIMailListSlot : public FSlot {
  CLASS(UIMailListSlot, FSlot)
 public:
  Part<UIRewardListSlot> kRewardListSlot;
  Part<AtlasSprite> kbgSpr;
  Part<TextLabel> kItemNameLabel, ktextLabel, kTimeLabel;
  Part<PushButton> kConfirmBtn;

  void UpdateSlot(const MailData& mail);
  void OnClick_ConfirmBtn();

 private:
  void SetMailText(eMailType type, const std::string& value);
  // The slot keeps the mail's ID and no pointer, so a tap doesn't depend on the mail record still
  // being there.
  std::uint64_t m_mailUID = 0;
};
DESCRIBE(UIMailListSlot, kRewardListSlot, kbgSpr, kItemNameLabel, ktextLabel, kTimeLabel, kConfirmBtn)
OPERATIONS(UIMailListSlot, OnClick_ConfirmBtn)
REGISTER_CLASS(UIMailListSlot)

// The account's mails, each with a reward to take.
class UIMailBoxPopup : public FComponent {
  CLASS(UIMailBoxPopup, FComponent)
 public:
  Part<PushButton> kcloseBtn;
  Part<FList> _MailListInstance;
  Part<PushButton> kAllConfirmBtn;
  Part<TextLabel> kDescLabel, kNoneLabel;

  void OnClick_closeBtn();
  void OnClick_AllConfirmBtn() { ReciveAllStart(); }
  // A single mail goes out as a list of one, so it shares the checks and the reply with taking
  // all.
  void ReciveMailStart(std::uint64_t mailUID) { Take({mailUID}); }
  void ReciveAllStart();

  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;
  // The back button is refused until the reward message has reported back, and while GameInfo says
  // that protocol data is pending.
  bool IsBackButton() const override { return !_rewardVisible && !GameInfo::Instance().IsProtocolData(); }
  void OnClickClose() override;

 private:
  void Take(const std::vector<std::uint64_t>& mails);
  void OnNetMailTakeProductList(int result, const PktMsgType* reply);
  void OnMessageRewardCallBack();
  int _GetMailElementCount() { return static_cast<int>(GameInfo::Instance().MailList().size()); }
  void _UpdateMailListSlot(int index, UIMailListSlot& slot) {
    slot.UpdateSlot(*GameInfo::Instance().MailList()[index]);
  }

  // Entries by value, so they keep their state when the live book changes.
  std::vector<CardBookData> _precardbooklist;  // before the take
  bool _rewardVisible = false;                 // until the rewards of a take were seen
  bool _tutorial = false;
};
DESCRIBE(UIMailBoxPopup, kcloseBtn, _MailListInstance, kAllConfirmBtn, kDescLabel, kNoneLabel)
OPERATIONS(UIMailBoxPopup, OnClick_closeBtn, OnClick_AllConfirmBtn)
REGISTER_CLASS(UIMailBoxPopup)

void UIMailBoxPopup::OnCreated() {
  Base::OnCreated();
  _MailListInstance->Shows(this, &UIMailBoxPopup::_GetMailElementCount, &UIMailBoxPopup::_UpdateMailListSlot);
}

void UIMailBoxPopup::InitComponent() {
  // Noted on opening, because the close button needs to know how the popup was entered, whatever
  // the state of the tutorial by then.
  _tutorial = GameSupport::IsTutorial();
  // Starts clear on each opening, so a flag left from an earlier one can't block the back button.
  _rewardVisible = false;
  _MailListInstance->UpdateList(true);
}

void UIMailBoxPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  _MailListInstance->Refresh();
  const bool none = _GetMailElementCount() == 0;
  kNoneLabel.Show(none);
  kAllConfirmBtn.Show(!none);
  // With 5 mails and room for 100, the phrase is given 5 and 100.
  FLocalizeString::SetLabel(kDescLabel, Phrase::kOfMost, {_GetMailElementCount(), Tables::Config().MaxMailCnt});
}

// ---- Taking

void UIMailBoxPopup::ReciveAllStart() {
  constexpr int kNothingThere = 3043;
  std::vector<std::uint64_t> mails;
  for (const auto& mail : GameInfo::Instance().MailList()) mails.push_back(mail->MailUID);
  // An empty list gets a message and no request is sent.
  if (mails.empty()) return Toast(kNothingThere);
  Take(mails);
}

void UIMailBoxPopup::Take(const std::vector<std::uint64_t>& mails) {
  // Nothing is copied or sent while the popup is closing or if the inventory check fails.
  if (bClose() || !GameSupport::IsCheckInven()) return;
  // The copy has to be made before the request: by the time of the reply the book may already hold
  // the new cards.
  _precardbooklist.clear();
  for (const auto& entry : GameInfo::Instance().CardBookList()) _precardbooklist.push_back(*entry);
  GameInfo::Instance().Send_ReqMailTakeProductList(mails, Bound(this, &UIMailBoxPopup::OnNetMailTakeProductList));
}

void UIMailBoxPopup::OnNetMailTakeProductList(int result, const PktMsgType*) {
  constexpr int kReceived = 1144, kYours = 1147, kOwnedAlready = 110101;
  // A failed take leaves the list and the flag as they were.
  if (result != 0) return;
  // A take can succeed and still bring no rewards. Then there is no reward message to wait for, so
  // the flag stays off and the back button isn't held up.
  if (GameInfo::Instance().RewardList().empty()) return Toast(kOwnedAlready);
  // Set before the message opens, so the back button is blocked from its first moment;
  // OnMessageRewardCallBack clears it.
  _rewardVisible = true;
  MessageRewardListPopup::RewardListMessage(Text(kReceived), Text(kYours), GameInfo::Instance().RewardList(),
                                            Bound(this, &UIMailBoxPopup::OnMessageRewardCallBack));
  // The rewards may change what these panels show, so they are drawn again along with the mail
  // list.
  RenewLobby({"TopPanel", "GoodsPopup", "MainPanel"});
  Renewal(true);
}

void UIMailBoxPopup::OnMessageRewardCallBack() {
  DirectorUIManager::Instance().PlayNewCardGreeings(_precardbooklist);
  _rewardVisible = false;
}

void UIMailBoxPopup::OnClick_closeBtn() {
  // When the popup was opened in the tutorial, the main panel is set up afresh before it comes
  // back into view.
  if (_tutorial && _manager) {
    _manager->InitComponent("MainPanel");
    _manager->Renewal("MainPanel");
  }
  // Goes through the override below, so this button also brings the mail notification up to date.
  OnClickClose();
}

void UIMailBoxPopup::OnClickClose() {
  // Mails may have been taken since the popup opened, so their notification is checked again on
  // the way out.
  NotificationManager::Instance().CheckNotification(NotificationManager::eTYPE::MAIL);
  Base::OnClickClose();
}

// ---- One mail

void UIMailListSlot::UpdateSlot(const MailData& mail) {
  constexpr int kTimeLeft = 1261;
  m_mailUID = mail.MailUID;
  // The mail's product fields are narrowed to int to form a reward; the name and the reward slot
  // both draw on this one local.
  const RewardData reward(mail.ProductType, static_cast<int>(mail.ProductIndex), static_cast<int>(mail.ProductValue));
  FLocalizeString::SetLabel(kItemNameLabel, GameSupport::GetProductName(reward));
  SetMailText(static_cast<eMailType>(mail.MailType), mail.MailTypeValue);
  FLocalizeString::SetLabel(
      kTimeLabel, kTimeLeft,
      {GameSupport::GetRemainTimeString_DayAndHours(mail.RemainTime, GameSupport::GetCurrentRealServerTime())});
  kRewardListSlot->UpdateSlot(&reward, true, false);
}

void UIMailListSlot::SetMailText(eMailType type, const std::string& value) {
  constexpr int kFirstText = 10100;
  // The value is read in one of three ways: as the text itself, as the number of a text, or as the
  // word to fill into a text chosen by the type.
  if (type == eMailType::Message) return FLocalizeString::SetLabel(ktextLabel, value);
  if (type == eMailType::StringNumber) {
    int text = 0;
    if (ToNumber(value, text)) FLocalizeString::SetLabel(ktextLabel, text);
  } else if (type >= eMailType::Rank && type <= eMailType::MonthlyFee_P) {
    // These types have their texts in a row, each at 10100 plus its own number: a type numbered 3
    // would use text 10103.
    FLocalizeString::SetLabel(ktextLabel, kFirstText + +type, {value});
  }
}

void UIMailListSlot::OnClick_ConfirmBtn() {
  // The request belongs to the popup that owns the slot; without one as its parent, the button
  // does nothing.
  if (auto* box = ParentGO ? ParentGO->Own<UIMailBoxPopup>() : nullptr) box->ReciveMailStart(m_mailUID);
}

/*
 * Fills the lobby's menu from the Menus table and acts on the row that is tapped.
 * UIMenuPopup::InitComponent keeps the rows that IsShown lets through; the list then asks the
 * popup how many there are and has it fill each slot. A slot remembers its row, and OnClick_Slot
 * picks the action by the row's ID: a lobby screen, a web page, or a question before leaving.
 * PageOf serves both the filter and the click, so the two agree on which address a row uses.
 */
#include "engine/scene/Engine.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/data/GameClientTable_Guides.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/framework/Screen.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyUIManager.h"
#include "game/ui/lobby/NotificationManager.h"

using MenuRow = GameClientTable::Menu::Param;

// One of the lobby's other places.
class UIMenuListSlot : public FSlot {
  CLASS(UIMenuListSlot, FSlot)
 public:
  // Table rows are matched to these values by casting their ID, so putting a value in between or
  // changing the order would send rows to the wrong action.
  NESTED_ENUM(eMENUTYPE, std::int32_t, NONE, BOOK, USER, LOGIN, HOWTOBESTRONG, SETUP, NOTICE, ACCOUNTLINKING, HELP,
              INFO, USE, LANGUAGE, TOTITLE, EXIT)
  Part<AtlasSprite> kBGSpr, kIconSpr;
  Part<TextLabel> kTextLabel;
  Part<AtlasSprite> kNoticeSpr;  // the mark of something new

  void UpdateSlot(int index, const MenuRow* tabledata);
  void OnClick_Slot();

 private:
  static void OnMsg_ToTitle();
  static void OnMsg_Exit();
  int _index = 0;
  // Points into the menu table. It is null until the first UpdateSlot, and OnClick_Slot ignores a
  // tap until then.
  const MenuRow* _tabledata = nullptr;
};
DESCRIBE(UIMenuListSlot, kBGSpr, kIconSpr, kTextLabel, kNoticeSpr)
OPERATIONS(UIMenuListSlot, OnClick_Slot)
REGISTER_CLASS(UIMenuListSlot)

// What the lobby has besides its panels, as the build's service allows.
class UIMenuPopup : public FComponent {
  CLASS(UIMenuPopup, FComponent)
 public:
  Part<FList> _MenuListInstance;
  Part<PushButton> kCloseBtn;

  void OnClick_CloseBtn() { OnClickClose(); }

  void Plan(ScreenPlan& plan) const override { plan.Cell("_MenuListInstance", "UIMenuListSlot"); }
  void OnCreated() override;
  void InitComponent() override;
  void Renewal(bool bChildren) override;

 private:
  int _GetMenuElementCount() { return static_cast<int>(_menulist.size()); }
  void _UpdateMenuListSlot(int index, UIMenuListSlot& slot) { slot.UpdateSlot(index, _menulist[index]); }
  // Pointers into the Menus table, not copies. A slot's index in the list is the index here.
  std::vector<const MenuRow*> _menulist;
};
DESCRIBE(UIMenuPopup, _MenuListInstance, kCloseBtn)
OPERATIONS(UIMenuPopup, OnClick_CloseBtn)
REGISTER_CLASS(UIMenuPopup)

void UIMenuPopup::OnCreated() {
  Base::OnCreated();
  // The list is tied to the popup once; from then on a change of _menulist shows only when the
  // list is told to update.
  _MenuListInstance->Shows(this, &UIMenuPopup::_GetMenuElementCount, &UIMenuPopup::_UpdateMenuListSlot);
  _MenuListInstance->InitBottomFixing();
}

// The address of the page that a row opens; none for a row that leads elsewhere.
static const std::string* PageOf(const MenuRow& row) {
  using eMENUTYPE = UIMenuListSlot::eMENUTYPE;
  const GameConfig& config = Tables::Config();
  switch (static_cast<eMENUTYPE>(row.ID)) {
    case eMENUTYPE::NOTICE:
      return &config.WebNotice;
    case eMENUTYPE::HELP:
      return &config.WebHelp;
    case eMENUTYPE::INFO:
      return &config.WebQuestions;
    // USE lands here although it has an address too: without one it falls back to a screen of the
    // game, so an empty address must not hide its row.
    default:
      return nullptr;
  }
}

// Two tests decide. A row whose page has no address is dropped unless netFlag() is set; with the
// flag it stays, and a tap ends in a toast. Then PreVisible chooses by service, and a value
// outside 1 to 3, such as 0, hides the row.
static bool IsShown(const MenuRow& row) {
  enum { kAlways = 1, kOutsideJapan, kSteam };
  const AppMgr& app = AppMgr::Instance();
  const std::string* page = PageOf(row);
  if (page && page->empty() && !GameInfo::Instance().netFlag()) return false;
  switch (row.PreVisible) {
    case kAlways:
      return true;
    case kOutsideJapan:
      // Nocheckdid lets the row through under the Japan service as well.
      return app.configData->m_ServiceType != Config::eServiceType::Japan || app.Nocheckdid;
    case kSteam:
      return app.configData->m_ServiceType == Config::eServiceType::Steam;
    default:
      return false;
  }
}

void UIMenuPopup::InitComponent() {
  // InitComponent can run again on the same popup; without this the rows would be listed twice.
  _menulist.clear();
  for (const MenuRow& row : Tables::Client().Menus)
    if (IsShown(row)) _menulist.push_back(&row);
  _MenuListInstance->UpdateList(true);
}

void UIMenuPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  // The rows are not chosen again here, so a change in what IsShown tests appears only after
  // InitComponent.
  _MenuListInstance->RefreshNotMove();
}

void UIMenuListSlot::UpdateSlot(int index, const MenuRow* tabledata) {
  _index = index;
  _tabledata = tabledata;
  FLocalizeString::SetLabel(kTextLabel, tabledata->Name);
  kIconSpr->sprite = tabledata->Icon;
  // This has to follow the new sprite, because the size is taken from it.
  kIconSpr->TakeNativeSize();
  const NotificationManager& notices = NotificationManager::Instance();
  const auto type = static_cast<eMENUTYPE>(tabledata->ID);
  const bool isNew =
      (type == eMENUTYPE::USER && (notices.IsAchievementComplete() || !GameInfo::Instance().NewIconList().empty())) ||
      (type == eMENUTYPE::BOOK && notices.NewBookTotal() != 0);
  // Passing false matters too: a slot filled again for another row must lose the mark.
  kNoticeSpr.Show(isNew);
}

static void OpenPage(const std::string& address, int title) {
  if (address.empty()) return Toast(Refusal::kNotThereYet);
  GameSupport::OpenWebView(Text(title), GameSupport::GetServiceTypeWebAddr(address));
}

void UIMenuListSlot::OnClick_Slot() {
  // The first four are titles of web pages and count up from 500, so kHelp is 501, kContact 502
  // and kTerms 503. The last two are the questions asked before leaving.
  enum { kNews = 500, kHelp, kContact, kTerms, kToTitle = 3030, kQuit = 3046 };
  using Key = UIValue::EParamType;
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!_tabledata || !lobby) return;
  const GameConfig& config = Tables::Config();
  UIValue& values = UIValue::Instance();
  switch (static_cast<eMENUTYPE>(_tabledata->ID)) {
    case eMENUTYPE::BOOK:
      lobby->ShowUI("BookMainPopup", true);
      break;
    case eMENUTYPE::USER:
      // Values for a screen are set before ShowUI, so that they are in place when it opens.
      values.SetValue(Key::UserInfoPopup, 0);
      lobby->ShowUI("UserInfoPopup", true);
      break;
    case eMENUTYPE::LOGIN:
      lobby->ShowDailyLoginPopup(false);
      break;
    case eMENUTYPE::HOWTOBESTRONG:
      values.SetValue(Key::HowToBeStrongCUID, GameInfo::Instance().GetMainCharUID());
      lobby->ShowUI("HowToBeStrongPopup", true);
      break;
    case eMENUTYPE::SETUP:
      lobby->ShowUI("OptionPopup", true);
      break;
    case eMENUTYPE::NOTICE:
      // PageOf returns null for all but NOTICE, HELP and INFO, so its result is dereferenced in
      // just these three cases. A new page needs a case in both places.
      return OpenPage(*PageOf(*_tabledata), kNews);
    case eMENUTYPE::ACCOUNTLINKING:
      lobby->ShowUI("AccountLinkingPopup", true);
      break;
    case eMENUTYPE::HELP:
      return OpenPage(*PageOf(*_tabledata), kHelp);
    case eMENUTYPE::INFO:
      return OpenPage(*PageOf(*_tabledata), kContact);
    case eMENUTYPE::USE:
      // The configured page goes first; an empty address leads to LawPopup instead of the toast in
      // OpenPage.
      if (!config.WebTermsofservice.empty()) return OpenPage(config.WebTermsofservice, kTerms);
      lobby->ShowUI("LawPopup", true);
      break;
    case eMENUTYPE::LANGUAGE:
      lobby->ShowUI("LanguageSeletePopup", true);
      break;
    case eMENUTYPE::TOTITLE:
      // The callbacks of both questions are static and hold no slot, so the answer doesn't depend
      // on this slot still being there.
      return MessagePopup::CYN(eTEXTID::TITLE_NOTICE, kToTitle, eTEXTID::YES, eTEXTID::NO, OnMsg_ToTitle);
    case eMENUTYPE::EXIT:
      return MessagePopup::CYN(eTEXTID::TITLE_NOTICE, kQuit, eTEXTID::YES, eTEXTID::NO, OnMsg_Exit);
    default:
      break;
  }
}

void UIMenuListSlot::OnMsg_ToTitle() {
  GameInfo::Instance().SetPktInitData();
  GameInfo::Instance().MoveLobbyToTitle();
}

void UIMenuListSlot::OnMsg_Exit() {
  Engine::Current().EndRun();
}

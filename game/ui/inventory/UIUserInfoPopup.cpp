/*
 * Shows the player's profile, switches between it and the achievements, and borrows the shared
 * view of heroines while the popup is open. InitComponent remembers what the view showed, puts the
 * main character there and selects the page; OnDisabled gives the view back. Edits of the name and
 * the comment go out as requests, and a reply of 0 redraws the profile through OnNetChanged. A new
 * main character arrives through SeleteMainChar and is shown once its own reply has come.
 */
#include "game/ui/inventory/UIUserInfoPopup.h"

#include "engine/services/Device.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/Platforms.h"
#include "game/app/VoiceMgr.h"
#include "game/data/CharData.h"
#include "game/data/GameConfig.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/rules/GameSupport.h"
#include "game/state/GameInfo.h"
#include "game/ui/character/RenderTargetChar.h"
#include "game/ui/character/UICharInfoPanel.h"
#include "game/ui/framework/InputFieldPopup.h"
#include "game/ui/framework/Phrases.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/Lobby.h"
#include "game/ui/lobby/LobbyScreens.h"

REGISTER_CLASS(UIUserInfoPopup)

using Param = UIValue::EParamType;

void UIUserInfoPopup::OnCreated() {
  Base::OnCreated();
  // Which page is on is decided in OnPageTabSelect, so the callback has to be in place before
  // InitComponent picks a tab.
  kPageTab->EventCallBack = Bound(this, &UIUserInfoPopup::OnPageTabSelect);
  kAchievementTab->EventCallBack = Bound(this, &UIUserInfoPopup::OnAchievementTabSelect);
  _AchievementListInstance->Shows(this, &UIUserInfoPopup::_GetAchievementElementCount,
                                  &UIUserInfoPopup::_UpdateAchievementListSlot);
  // This slot stands outside the list, so it is given its ParentGO by hand.
  kContributionSlot->ParentGO = &object();
}

// The view of heroines belongs to the screen below: what it showed comes back at the end.
void UIUserInfoPopup::InitComponent() {
  RenderTargetChar& view = RenderTargetChar::Instance();
  // Only the first call since the popup was last disabled stores the old state. A second one would
  // remember this popup's own main character as what the view showed before.
  if (!std::exchange(_viewIsTaken, true)) {
    // A view that is switched off, or on without a character (-1), counts as inactive and is
    // switched off again at the end.
    _prevRenderCharActive = view.object().ownSwitch() && view.RenderPlayerTableID() != -1;
    _prevCharTableID = view.RenderPlayerTableID();
    _prevCharUID = view.RenderPlayerUID();
  }
  ShowMainChar();
  // Without a stored value page 0, the profile, opens.
  kPageTab->SetTab(UIValue::Instance().GetValueOr(Param::UserInfoPopup, 0), SelectEvent::Code);
}

void UIUserInfoPopup::OnDisabled() {
  Base::OnDisabled();
  // Clearing the flag lets the next opening store the state afresh. HasInstance is asked before
  // Instance because the view may be gone by now.
  if (!std::exchange(_viewIsTaken, false) || !RenderTargetChar::HasInstance()) return;
  RenderTargetChar& view = RenderTargetChar::Instance();
  view.object().SwitchOn(_prevRenderCharActive);
  // The remembered ids are used only when ShowHeroineAgain returns false.
  if (_prevRenderCharActive && !ShowHeroineAgain())
    view.InitRenderTargetChar(_prevCharTableID, _prevCharUID, false, eCharacterType::Character);
  RenewLobby({"MenuPopup"});
}

bool UIUserInfoPopup::OnPageTabSelect(int page, SelectEvent) {
  kProfile->SwitchOn(page == 0);
  kAchievement->SwitchOn(page != 0);
  return true;
}

void UIUserInfoPopup::Renewal(bool bChildren) {
  Base::Renewal(bChildren);
  ShowProfile();
  ShowDebugText();
  ShowAchievementNotices();
}

// ---- The profile

void UIUserInfoPopup::ShowProfile() {
  constexpr int kId = 1255, kNoWords = 1260;
  GameInfo& info = GameInfo::Instance();
  const UserData& user = info.UserData();
  kIconTex->texture = GameSupport::GetUserMarkIconTexture();
  kIconNoticeSpr.Show(!info.NewIconList().empty());
  FLocalizeString::SetLabel(kLevelLabel, std::to_string(user.Level));
  FLocalizeString::SetLabel(kNameLabel, user.NickName);
  FLocalizeString::SetLabel(kUUIDLabel, kId, {user.UUID});
  FLocalizeString::SetLabel(kWordLabel, user.UserWord.empty() ? Text(kNoWords) : user.UserWord);

  // A fraction that serves both gauge and label: 0.25 goes to the gauge as it is and to the text
  // as 25.
  const float share = GameSupport::GetAccountLevelExpGauge(user.Level, user.Exp);
  kExpGaugeSpr->fill = share;
  FLocalizeString::SetLabel(kExpGaugeLabel, +eTEXTID::PERCENT_ONETWO_POINT_TEXT, {share * 100});

  FLocalizeString::SetLabel(kLoginTotalLabel, Phrase::kDays, {user.LoginTotalCount});
  FLocalizeString::SetLabel(kLoginContinuityLabel, Phrase::kDays, {user.LoginContinuityCount});
  // The value of the type is the index into Goods, so it must lie within that array.
  const auto goods = [&user](eGOODSTYPE type) { return user.Goods[static_cast<std::size_t>(+type)]; };
  FLocalizeString::SetLabel(kSupporterPointLabel, +eTEXTID::GOODSTEXT, {goods(eGOODSTYPE::SUPPORTERPOINT)});
  FLocalizeString::SetLabel(kRoomPointLabel, +eTEXTID::GOODSTEXT, {goods(eGOODSTYPE::ROOMPOINT)});
  FLocalizeString::SetLabel(kCardCountLabel, std::to_string(info.CardList().size()));
  FLocalizeString::SetLabel(kWeaponCountLabel, std::to_string(info.WeaponList().size()));
}

void UIUserInfoPopup::ShowDebugText() {
  const AppMgr& app = AppMgr::Instance();
  const Config& config = AppMgr::Configuration();
  kDebugLabel.Show(app.DebugInfo);
  if (!app.DebugInfo) return;
  // Without a platform object the first line of the text stays empty.
  FLocalizeString::SetLabel(
      kDebugLabel, FLocalizeString::Filled(
                       "{0}\n\nSvn Revision  : {1}\nVersion : {2}\nServer Version : {3}.{4}\nReview : {5}\n"
                       "ResPlatform : {6}\n",
                       {Platforms::IBase::Inst() ? Platforms::IBase::Inst()->GetDeviceUniqueID() : std::string(),
                        config.m_svnrevision, config.m_version, config.m_serverversionmain, config.m_serverversionsub,
                        app.Review ? "True" : "False", std::string(NameOf(app.ResPlatform()))}));
}

void UIUserInfoPopup::OnNetChanged(int result, const PktMsgType*) {
  // After a failure the old values stay on the screen.
  if (result != 0) return;
  Renewal(true);
  RenewLobby({"TopPanel"});
}

void UIUserInfoPopup::OnClick_NameEditBtn() {
  constexpr int kNickname = 3072, kEnterIt = 3073;
  const GameConfig& config = Tables::Config();
  if (bClose()) return;
  InputFieldPopup::Show(Text(kNickname), Text(kEnterIt), kNameLabel->text, config.NameMaxLength, config.NameAddLength,
                        false, Bound(this, [this] {
                          // The input is read when this callback runs, not when the popup opens.
                          // The label keeps the old name until OnNetChanged gets a reply of 0.
                          GameInfo::Instance().Send_ReqUserSetName(InputFieldPopup::GetInputTextWithClose(),
                                                                   Bound(this, &UIUserInfoPopup::OnNetChanged));
                        }));
}

void UIUserInfoPopup::OnClick_WordEditBtn() {
  constexpr int kComment = 3074, kEnterIt = 3075;
  const GameConfig& config = Tables::Config();
  if (bClose()) return;
  // Starts from UserWord and not from kWordLabel, which shows text 1260 when the player has
  // written nothing; that text would otherwise become her comment.
  InputFieldPopup::Show(Text(kComment), Text(kEnterIt), GameInfo::Instance().UserData().UserWord, config.WordMaxLength,
                        config.WordAddLength, true, Bound(this, [this] {
                          GameInfo::Instance().Send_ReqUserSetCommentMsg(InputFieldPopup::GetInputTextWithClose(),
                                                                         Bound(this, &UIUserInfoPopup::OnNetChanged));
                        }));
}

void UIUserInfoPopup::OnClick_IconEditBtn() {
  GameInfo& info = GameInfo::Instance();
  if (bClose()) return;
  // The icon in use should be among those owned. If it isn't, the list of owned icons is requested
  // first, because the icon popup decides by it what to list and what to lock.
  if (info.IsUserMark(info.UserData().UserMarkID)) return OpenIcons();
  info.Send_ReqUserMarkList(Bound(this, &UIUserInfoPopup::OnNetUserMarkList));
}

void UIUserInfoPopup::OnNetUserMarkList(int result, const PktMsgType*) {
  if (result == 0) OpenIcons();
}

void UIUserInfoPopup::OpenIcons() {
  OpenScreen("UserIconSeletePopup");
}

void UIUserInfoPopup::OnClick_CopyToUserUUID() {
  constexpr int kCopied = 3175, kAccountId = 1507;
  // The clipboard gets the bare number, without the wording that text 1255 puts around it in the
  // label.
  Device::Current().SetClipboard(std::to_string(GameInfo::Instance().UserData().UUID));
  Toast(kCopied, {Text(kAccountId)});
}

// ---- The main character

void UIUserInfoPopup::ShowMainChar() {
  const auto character = GameInfo::Instance().GetMainChar();
  // Without a main character the view stays as it is.
  if (!character) return;
  RenderTargetChar& view = RenderTargetChar::Instance();
  view.object().SwitchOn(true);
  view.InitRenderTargetChar(character->TableID, character->CUID, false, eCharacterType::Character);
}

void UIUserInfoPopup::OnClick_MainCharBtn() {
  constexpr int kForProfile = 2;
  if (bClose()) return;
  // Has to be set before the screen opens. 2 is the place of USER_INFO in eCharSelectFlag, counted
  // from FACILITY as 0.
  UIValue::Instance().SetValue(Param::CharSeletePopupType, kForProfile);
  OpenScreen("CharSeletePopup");
}

// Nothing changes on the screen yet: lobby, view and voice follow in OnNetChangeMainChar.
void UIUserInfoPopup::SeleteMainChar(std::int64_t uid) {
  GameInfo::Instance().Send_ReqChangeMainChar(uid, Bound(this, &UIUserInfoPopup::OnNetChangeMainChar));
}

void UIUserInfoPopup::OnNetChangeMainChar(int result, const PktMsgType*) {
  constexpr int kChanged = 3022;
  // Read after the reply, as GameInfo is expected to hold the new main character by then.
  const auto character = GameInfo::Instance().GetMainChar();
  if (result != 0 || !character) return;
  Lobby::Instance().ChangeMainChar();
  Toast(kChanged);
  ShowMainChar();
  VoiceMgr::Instance().PlayChar(eVOICECHAR::MainChar, character->TableID);
  Renewal(true);
}

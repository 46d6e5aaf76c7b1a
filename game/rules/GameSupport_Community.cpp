/*
 * Holds the rules for what surrounds play: textures and web pages that depend on language and
 * service, the review prompt, the friend popup, and a few lookups of goods, gems, bones and
 * mission sets. The friend popup either opens from the data at hand or waits for an answer from
 * the server, which OnAckFriendSuggestList then turns into a shown or renewed screen. The notice
 * and the prompt each set their mark before they appear, so that a second call does nothing.
 */
#include <algorithm>

#include "engine/scene/SceneObject.h"
#include "engine/services/Device.h"
#include "engine/services/Preferences.h"
#include "engine/ui/TextureView.h"
#include "game/app/AppMgr.h"
#include "game/app/Config.h"
#include "game/app/ResourceMgr.h"
#include "game/data/CommunityData.h"
#include "game/data/GameClientTable_Stores.h"
#include "game/data/GameConfig.h"
#include "game/data/GameTable_Events.h"
#include "game/data/GameTable_Stores.h"
#include "game/data/GemData.h"
#include "game/data/GrownStat.h"
#include "game/data/Tables.h"
#include "game/data/UserData.h"
#include "game/data/WeaponData.h"
#include "game/rules/GameSupport.h"
#include "game/rules/RuleTools.h"
#include "game/state/GameInfo.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/Refusals.h"
#include "game/ui/lobby/LobbyScreens.h"

// Texts
constexpr int kEnjoyTheGame = 1512, kRateIt = 1513, kLastSeen = 1524, kTooSoon = 3189;

static bool IsService(Config::eServiceType type) {
  return AppMgr::Configuration().m_ServiceType == type;
}

// ---- What differs by language and service

void GameSupport::LoadLocalizeTexture(TextureView* texture, const std::string& bundleName, const std::string& path,
                                      bool blocalize) {
  if (!texture) return;
  std::string file = path;
  // Puts the language before the extension: "UI/Title.png" becomes "UI/Title-", the name of the
  // language and ".png". The ending is always ".png", whatever the path had. The Japanese service
  // uses the path unchanged.
  if (blocalize && !IsService(Config::eServiceType::Japan))
    file = path.substr(0, path.rfind('.')) + "-" + std::string(NameOf(FLocalizeString::Language)) + ".png";
  texture->texture = ResourceMgr::Instance().LoadFromAssetBundle<Texture>(bundleName, file);
}

std::string GameSupport::GetServiceTypeWebAddr(const std::string& webviewAddr) {
  if (IsService(Config::eServiceType::Japan)) return webviewAddr;
  // The language number is the index, so the list in the config must follow the order of the
  // languages.
  return webviewAddr + EntryAt(Tables::Config().WebLanguageAddrList, +FLocalizeString::Language);
}

void GameSupport::OpenWebView_ServerRelocate(const std::string& webviewTitle, const std::string& webviewAddr) {
  const AppMgr& app = AppMgr::Instance();
  GameInfo& info = GameInfo::Instance();
  if (!app.configData || !IsService(Config::eServiceType::Japan) ||
      !app.HasContentFlag(eContentType::SERVER_RELOCATE) || info.IsShowServerRelocateNotice)
    return;
  // Set before the page opens, so another call during this time stops at the test above.
  info.IsShowServerRelocateNotice = true;
  OpenWebView(webviewTitle, webviewAddr);
}

// ---- The review prompt, once on each device

static void OpenStorePages() {
  const Config& config = AppMgr::Configuration();
  Device::Current().OpenAddress("market://details?id=" + config.m_ApplicationID);
  if (IsService(Config::eServiceType::Steam))
    Device::Current().OpenAddress("steam://store/" + std::to_string(config.m_SteamAppID));
}

void GameSupport::ShowReviewPopup() {
  constexpr std::string_view kShown = "REVIEW_STORE";
  // One of these is enough to stop the prompt: no connection, the Review flag, a mark left on this
  // device, or a level below ReviewOpenRank.
  if (!GameInfo::Instance().netFlag() || AppMgr::Instance().Review || Preferences::Has(kShown) ||
      GameInfo::Instance().UserData().Level < Tables::Config().ReviewOpenRank)
    return;
  // Written and flushed before the popup appears. A player who cancels, or closes the game at this
  // point, is therefore not asked again.
  Preferences::SetText(kShown, "OPEN");
  Preferences::Flush();
  MessagePopup::CYN(kEnjoyTheGame, kRateIt, eTEXTID::YES, eTEXTID::CANCEL, OpenStorePages);
}

// ---- Friends

std::string GameSupport::GetFriendLastConnectTimeString(DateTime lastConnectTime) {
  return Text(kLastSeen, {GetRemainTimeString_DayAndHours(GetCurrentServerTime(), lastConnectTime)});
}

void GameSupport::ShowFriendPopupWithSerachFriendList(const std::string& serachUUID, bool serachFailMsg) {
  GameInfo& info = GameInfo::Instance();
  if (!info.netFlag()) return Toast(Refusal::kNeedsServer);
  const DateTime last = info.CommunityData().FriendSerachTime;
  const TimeSpan pause = TimeSpan::Seconds(Tables::Config().FriendRecommendTimeSec);
  // A default time means that no search has been made yet, so the request goes out at once. With a
  // pause of 10 seconds, a search 4 seconds after the last one sends nothing, and one after
  // exactly 10 does.
  if (last == DateTime{} || GetCurrentServerTime() - last >= pause) {
    info.Send_ReqFriendSuggestList(serachUUID, OnAckFriendSuggestList);
    return;
  }
  if (serachFailMsg) Toast(kTooSoon);
  // Within the pause the popup still opens, with the suggestions already held; one that is showing
  // is left as it is.
  if (!ShownScreen("FriendPopup")) OpenScreen("FriendPopup");
}

void GameSupport::OnAckFriendSuggestList(int result, const PktMsgType*) {
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  // The answer may come when the lobby is gone, and is then dropped. A failed request leaves the
  // screen as it was.
  if (result != 0 || !lobby) return;
  if (lobby->IsActiveUI("FriendPopup"))
    lobby->Renewal("FriendPopup");
  else
    lobby->ShowUI("FriendPopup", true);
}

bool GameSupport::IsFriendRoom() {
  return GameInfo::Instance().FriendRoomUserUUID > 0;
}

bool GameSupport::GetFriendPointTakeCheck() {
  // One friend with the flag set is enough.
  return FirstRecord(GameInfo::Instance().CommunityData().FriendList,
                     [](const FriendUserData& each) { return each.FriendPointTakeFlag; }) != nullptr;
}

// ---- Rows, gems and models

eREWARDTYPE GameSupport::IsRewardTypeWithStoreDisplayTable(const GameClientTable::StoreDisplayGoods::Param& data) {
  const GameTable::Store::Param* product = Tables::Game().FindStore(data.StoreID);
  // A product that is not in the table gives the zero value of the type.
  return product ? static_cast<eREWARDTYPE>(product->ProductType) : eREWARDTYPE{};
}

// Returns a number, not a yes or no: the gems that this weapon could hold, loose or already in it.
// Of 10 gems with 3 in other weapons, 7 count.
int GameSupport::IsWeaponEquipGemCount(Uid weaponUID) {
  const GameInfo& info = GameInfo::Instance();
  const auto fits = [&](const std::shared_ptr<GemData>& gem) {
    const std::shared_ptr<WeaponData> holder = info.GetEquipGemWeaponData(gem->GemUID);
    return !holder || holder->WeaponUID == weaponUID;
  };
  return static_cast<int>(std::ranges::count_if(GameInfo::Instance().GemList(), fits));
}

SceneObject* GameSupport::GetSubWeaponBoneOrNull(SceneObject& parent, bool isLeft, int idx) {
  const std::string name = std::string("sub_weapon_") + (isLeft ? "L_" : "R_") + std::to_string(idx);
  SceneObject* found = nullptr;
  parent.VisitBranch([&](SceneObject& object) {
    // The first live object of that name, such as "sub_weapon_L_0", is kept; later ones cannot
    // replace it. Objects that are not live are never matched.
    if (!found && object.Live() && object.name == name) found = &object;
    return !found && object.Live();
  });
  return found;
}

const GameTable::InfluenceMissionSet::Param* GameSupport::GetCurrentInfluenceMissionSet(bool isRewardTime) {
  const DateTime now = GetCurrentServerTime();
  return Tables::Game().FindInfluenceMissionSet([=](const GameTable::InfluenceMissionSet::Param& row) {
    // With isRewardTime the set stays current until its reward time instead of its end time. Both
    // limits are inclusive and compared with the server's clock.
    const std::string& end = isRewardTime ? row.RewordTime : row.EndTime;
    return GetTimeWithString(row.StartTime) <= now && GetTimeWithString(end, true) >= now;
  });
}

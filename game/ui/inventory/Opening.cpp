/*
 * Holds the steps around using an item or opening boxes. KnownSupporters takes a snapshot before
 * the request; after the answer, AfterNewHeroine runs its continuation at once or hands it to the
 * heroine's scene, and ShowOpened or PlayOpening presents the rewards with a greeting to follow.
 * They read GameInfo's RewardList, which must still hold the answer's rewards.
 */
#include "game/ui/inventory/Opening.h"

#include <algorithm>

#include "game/data/BookData.h"
#include "game/data/GameTable_Items.h"
#include "game/state/GameInfo.h"
#include "game/story/cutscene/DirectorUIManager.h"
#include "game/ui/framework/MessagePopup.h"
#include "game/ui/framework/MessageRewardListPopup.h"
#include "game/ui/framework/Texts.h"
#include "game/ui/lobby/LobbyScreens.h"

constexpr int kUse = 115;

void AskToUse(const GameTable::Item::Param& row, std::function<void()> yes, const std::string& more) {
  // more is joined on as it stands, so it has to bring its own space or line break.
  MessagePopup::CYN(eTEXTID::TITLE_NOTICE, Text(kUse, {Text(row.Name)}) + more, eTEXTID::YES, eTEXTID::NO,
                    std::move(yes));
}

std::vector<CardBookData> KnownSupporters() {
  std::vector<CardBookData> known;
  // Copies the entries themselves, so later changes to the book don't alter the snapshot.
  for (const auto& entry : GameInfo::Instance().CardBookList()) known.push_back(*entry);
  return known;
}

void AfterNewHeroine(std::function<void()> then) {
  const std::vector<RewardData>& rewards = GameInfo::Instance().RewardList();
  // Takes the first heroine only; others in the same rewards get no scene here.
  const auto heroine = std::ranges::find(rewards, +eREWARDTYPE::CHAR, &RewardData::Type);
  if (heroine == rewards.end()) return then();
  DirectorUIManager::Instance().PlayCharBuy(heroine->Index, std::move(then));
}

static std::function<void()> Greeting(std::vector<CardBookData> known) {
  // The function owns the snapshot, because it may run long after the caller has returned.
  return [known = std::move(known)] { DirectorUIManager::Instance().PlayNewCardGreeings(known); };
}

// Many boxes bring the same things again and again: what is counted is shown once, with its sum.
static std::vector<RewardData> Summed(const std::vector<RewardData>& rewards) {
  std::vector<RewardData> sums;
  for (const RewardData& reward : rewards) {
    // Goods 1 x100, item 5 x2 and goods 1 x50 become goods 1 x150 and item 5 x2, in the order of
    // first appearance. Other types keep an entry each, even with the same Index. RewardList
    // itself isn't changed.
    const bool counted = reward.Type == +eREWARDTYPE::GOODS || reward.Type == +eREWARDTYPE::ITEM;
    const auto same = std::ranges::find_if(
        sums, [&reward](const RewardData& sum) { return sum.Type == reward.Type && sum.Index == reward.Index; });
    if (counted && same != sums.end())
      same->Value += reward.Value;
    else
      sums.push_back(reward);
  }
  return sums;
}

void ShowOpened(std::vector<CardBookData> known) {
  MessageRewardListPopup::RewardListMessage(Text(+eTEXTID::REWARD_POPUP_TITLE), Text(+eTEXTID::REWARD_POPUP_TEXT),
                                            Summed(GameInfo::Instance().RewardList()), Greeting(std::move(known)));
}

void PlayOpening(std::vector<CardBookData> known) {
  DirectorUIManager::Instance().PlayRewardOpen(Text(+eTEXTID::REWARD_POPUP_TITLE), Text(+eTEXTID::REWARD_POPUP_TEXT),
                                               Summed(GameInfo::Instance().RewardList()), Greeting(std::move(known)));
}

// Without a lobby the item panel is skipped.
void RenewInventory() {
  RenewLobby({"TopPanel", "GoodsPopup"});
  LobbyUIManager* lobby = LobbyUIManager::Instance();
  if (!lobby) return;
  lobby->InitComponent("ItemPanel");
  lobby->Renewal("ItemPanel");
}

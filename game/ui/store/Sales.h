#pragma once

// What the screens that sell something say. Text(Sale::kBuyIt, {name});
namespace Sale {
constexpr int kBuyIt = 110;    // {0}: the thing
constexpr int kNextIn = 1059;  // {0}: a time
constexpr int kDraws = 1087;
constexpr int kComplete = 1322;  // a title
constexpr int kDelivered = 1323;
constexpr int kSoldOut = 1580;
constexpr int kTimesMore = 1584;  // {0}
constexpr int kActive = 1588;     // {0}: the time left
constexpr int kNotForSale = 3009;
constexpr int kCantGoOn = 3028;
constexpr int kBought = 3049;  // {0}: the thing
constexpr int kCancelled = 3212;
}  // namespace Sale

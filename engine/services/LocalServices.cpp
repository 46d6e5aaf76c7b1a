// The stand-ins of the outside services.
#include <algorithm>
#include <random>

#include "engine/scene/Clock.h"
#include "engine/services/Device.h"
#include "engine/services/Services.h"

// Gives the chosen service as its local class. The pointer must be set already, and a service of
// another class makes the cast throw std::bad_cast, so each Current() below is only for runs that
// chose the local one.
template <class Local, class Interface>
static Local& StandIn(const std::unique_ptr<Interface>& chosen) {
  return dynamic_cast<Local&>(*chosen);
}

LocalStore& LocalStore::Current() {
  return StandIn<LocalStore>(Services::Current().store);
}
LocalPush& LocalPush::Current() {
  return StandIn<LocalPush>(Services::Current().push);
}
KeptNotices& KeptNotices::Current() {
  return StandIn<KeptNotices>(Services::Current().notices);
}
KeptAnalytics& KeptAnalytics::Current() {
  return StandIn<KeptAnalytics>(Services::Current().analytics);
}
LocalSignIn& LocalSignIn::Current() {
  return StandIn<LocalSignIn>(Services::Current().signIn);
}
KeptShare& KeptShare::Current() {
  return StandIn<KeptShare>(Services::Current().share);
}

void KeptShare::File(const std::string& path, const std::string& subject, const std::string& text) {
  shared.push_back({path, subject, text});
  Device::Current().ShowFolderOf(path);
}

// Store.

void LocalStore::Init(std::vector<std::string> productIds, StoreListener listener) {
  inits.push_back(productIds);
  products_ = std::move(productIds);
  listener_ = std::move(listener);
  ready_ = false;
  // The number tells a stale start from the latest: after two calls in a row the steps carry 1 and
  // 2, start_ is 2, and only the second answers.
  Services::Current().Later([this, start = ++start_] {
    if (start != start_) return;
    const StoreListener told = listener_;  // it may start the store anew
    if (!available || products_.empty()) {
      if (told.initFailed) told.initFailed(available ? "no products" : "not available");
      return;
    }
    // Set before the listener hears of it, so that it can ask for products at once.
    ready_ = true;
    if (told.ready) told.ready(*this);
    // The list is emptied first because Sell puts a purchase back when it is declined again, which
    // would change the list under the loop.
    for (const std::string& productId : std::exchange(unfinished, {})) Sell(productId);
  });
}

void LocalStore::Buy(const std::string& productId) {
  purchases.push_back(productId);
  Services::Current().Later([this, productId] {
    // Looked up when the step runs, not when Buy is called, so a store that became ready in
    // between still sells.
    bool known = ready_ && std::find(products_.begin(), products_.end(), productId) != products_.end();
    if (known && outcome == Outcome::Sell) return Sell(productId);
    const char* reason = !known ? "unknown product" : outcome == Outcome::Cancel ? "cancelled" : "payment failed";
    if (const auto failed = listener_.buyFailed) failed(productId, reason);
  });
}

void LocalStore::Sell(const std::string& productId) {
  static const std::string run = std::to_string(std::random_device{}());  // no two purchases have the same receipt
  std::string receipt = "local-receipt-" + run + "-" + std::to_string(++receipts_) + "-" + productId;
  // Called through a copy, since the listener may call Init and replace the original. A purchase
  // that isn't accepted, or that nobody listens for, waits in unfinished and is offered with a new
  // receipt after the next successful Init.
  const auto bought = listener_.bought;
  if (!bought || !bought(productId, receipt)) unfinished.push_back(productId);
}

std::optional<std::string> LocalStore::Product(const std::string& productId) const {
  auto found = std::find(products_.begin(), products_.end(), productId);
  // Until the store is ready, even a listed product has no price.
  if (!ready_ || found == products_.end()) return std::nullopt;
  return "0.00";  // it takes nothing
}

// Push messages.

void LocalPush::Check(std::function<void(const std::string&)> answer) {
  // The status is read when the step runs, so a change made after the call still counts.
  Services::Current().Later([this, answer = std::move(answer)] { answer(status); });
}

void LocalPush::Start() {
  asked.push_back("start");
  Services::Current().Later([this] {
    if (status == "available" && tokenAtStart && onToken) onToken(token);
  });
}

void LocalPush::Subscribe(const std::string& topic) {
  // asked keeps every call in order, while topics holds only what is subscribed now.
  asked.push_back("+" + topic);
  topics.insert(topic);
}

void LocalPush::Unsubscribe(const std::string& topic) {
  asked.push_back("-" + topic);
  topics.erase(topic);
}

// Notices and analytics.

void KeptNotices::CancelAll() {
  ++cancels;
  scheduled.clear();
}

void KeptAnalytics::Event(const std::string& name, Values values) {
  if (collects) events.emplace_back(name, std::move(values));
}

// Sign-in.

void LocalSignIn::Setup(int service, const std::string&, std::function<void()> whenReady) {
  // A second Setup of the same service keeps the first frame number, so it doesn't put off Ready.
  setUp_.emplace(service, Clock::FrameNumber());
  if (whenReady) Services::Current().Later(std::move(whenReady));
}

bool LocalSignIn::Ready(int service) const {
  auto found = setUp_.find(service);
  // Ready from the frame after Setup: set up in frame 10, it is ready in 11.
  return found != setUp_.end() && found->second < Clock::FrameNumber();
}

std::optional<std::string> LocalSignIn::CurrentId(int service) const {
  auto found = current_.find(service);
  return found == current_.end() ? std::nullopt : std::optional(found->second);
}

void LocalSignIn::Enter(int service, Answer answer) {
  asked.push_back(service);
  Services::Current().Later([this, service, answer = std::move(answer)] {
    bool ok = outcome == Outcome::Ok || outcome == Outcome::OkWithoutId;
    std::string id = outcome == Outcome::Ok ? "local-player-" + std::to_string(service) : "";
    // Stored before the answer, so CurrentId already gives it there. OkWithoutId answers true with
    // an empty id and leaves the stored one as it was.
    if (!id.empty()) current_[service] = id;
    if (answer) answer(ok, id);
  });
}

void LocalSignIn::Leave(int service) {
  current_.erase(service);
}

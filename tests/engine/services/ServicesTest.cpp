#include <gtest/gtest.h>

#include "engine/services/Application.h"
#include "engine/services/Device.h"
#include "engine/services/Services.h"
#include "engine/services/WebView.h"

namespace {

class ServicesTest : public testing::Test {
 protected:
  Engine engine;
  std::vector<std::string> said;

  // Makes callbacks that note what the store tells. The purchase callback returns done: with false
  // the purchase stays unfinished, and the store must offer it again after a later Init.
  StoreListener Listener(bool done = true) {
    return {[this](Store&) { said.emplace_back("ready"); }, [this](auto&) { said.emplace_back("not ready"); },
            [=, this](const std::string& id, const std::string& receipt) {
              EXPECT_FALSE(receipt.empty());
              said.push_back("bought " + id);
              return done;
            },
            [this](const std::string& id, auto&) { said.push_back("failed " + id); }};
  }
  // Taking the notes also empties them, so each step sees only its own answers.
  std::vector<std::string> SaidInNextFrame() {
    EXPECT_EQ(said, std::vector<std::string>{});  // never inside the call
    engine.Frame(0);
    // The frame passes no time, so answers may not depend on a delay.
    return std::exchange(said, {});
  }
};
using Said = std::vector<std::string>;

TEST_F(ServicesTest, TheStoreSellsFailsAndRemembersWhatWasNotFinished) {
  LocalStore& store = LocalStore::Current();
  // With no products to sell, the setup fails.
  store.Init({}, Listener());
  EXPECT_EQ(SaidInNextFrame(), Said{"not ready"});
  store.Init({"gems", "pass"}, Listener(false));
  // Products are known only once the setup has been answered.
  EXPECT_FALSE(store.Product("gems"));
  EXPECT_EQ(SaidInNextFrame(), Said{"ready"});
  EXPECT_TRUE(store.Product("gems"));
  EXPECT_FALSE(store.Product("unknown"));
  store.Buy("gems");
  EXPECT_EQ(SaidInNextFrame(), Said{"bought gems"});
  store.outcome = LocalStore::Outcome::Cancel;
  store.Buy("pass");
  EXPECT_EQ(SaidInNextFrame(), Said{"failed pass"});
  store.Init({"gems"}, Listener());
  // The purchase that wasn't finished comes again right after "ready", though the outcome is still
  // Cancel. This listener finishes it, so the next Init brings only "ready".
  EXPECT_EQ(SaidInNextFrame(), (Said{"ready", "bought gems"}));
  store.Init({"gems"}, Listener());
  EXPECT_EQ(SaidInNextFrame(), Said{"ready"});

  // Who hears that it failed may try again at once.
  StoreListener again = Listener();
  // Init replaces the listener whose callback is still running, and the callback then uses its own
  // text. At 100 characters the text doesn't fit into the string object itself, so the store has
  // to keep the running callback alive until it returns.
  again.initFailed = [&, text = std::string(100, '.')](auto&) {
    store.Init({"gems"}, Listener());
    said.push_back(text);
  };
  store.Init({}, again);
  EXPECT_EQ(SaidInNextFrame(), Said{std::string(100, '.')});
  // The Init made inside the callback is answered one frame later, not in the same one.
  EXPECT_EQ(SaidInNextFrame(), Said{"ready"});
}

TEST_F(ServicesTest, SignInIsReadyInTheFrameAfterItsSetup) {
  LocalSignIn& signIn = LocalSignIn::Current();
  signIn.Setup(13, "key", [this] { said.emplace_back("ready"); });
  EXPECT_FALSE(signIn.Ready(13));
  EXPECT_EQ(SaidInNextFrame(), Said{"ready"});
  EXPECT_TRUE(signIn.Ready(13));
  auto answer = [this](bool ok, const std::string& id) { said.push_back((ok ? "ok " : "no ") + id); };
  signIn.Enter(13, answer);
  EXPECT_EQ(SaidInNextFrame(), Said{"ok local-player-13"});
  EXPECT_EQ(signIn.CurrentId(13), "local-player-13");
  signIn.outcome = LocalSignIn::Outcome::Cancelled;
  signIn.Enter(10, answer);
  // A cancelled sign-in answers with false and an empty id, so nothing follows "no ".
  EXPECT_EQ(SaidInNextFrame(), Said{"no "});
}

TEST_F(ServicesTest, PushGivesItsTokenOnlyWhereItIsAvailable) {
  LocalPush& push = LocalPush::Current();
  push.onToken = [this](const std::string& token) { said.push_back(token); };
  push.tokenAtStart = true;
  push.Start();
  // Asking for the token at the start isn't enough while the status says otherwise.
  EXPECT_EQ(SaidInNextFrame(), Said{});
  push.status = "available";
  push.Start();
  EXPECT_EQ(SaidInNextFrame(), Said{"local-token"});
  push.Subscribe("all_en");
  // Leaving a topic that was never joined changes nothing.
  push.Unsubscribe("never");
  EXPECT_EQ(push.topics, std::set<std::string>{"all_en"});
}

TEST_F(ServicesTest, AnEventKeepsItsValuesInOrderThoughANameComesTwice) {
  // One name comes twice with different values, so a map would lose one of them or change the
  // order.
  const Analytics::Values values{{"SkillTableID", 7}, {"GemTableID", 2}, {"GemTableID", 1}, {"Grade", "S"}};
  Services::Current().analytics->Event("equip", values);
  ASSERT_EQ(KeptAnalytics::Current().events.size(), 1u);
  EXPECT_EQ(KeptAnalytics::Current().events[0].second, values);
}

TEST_F(ServicesTest, TheDeviceKeepsItsIdAndOpensNothingWithoutAWindow) {
  Device& device = Device::Current();
  EXPECT_EQ(device.uniqueId.size(), 32u);
  // A newly made Device gets the same id, so it doesn't belong to one object.
  EXPECT_EQ(device.uniqueId, Device().uniqueId);
  device.OpenAddress("https://example.org");
  // The address is only noted down.
  EXPECT_EQ(device.openedAddresses, Said{"https://example.org"});
  Application::SetFrameRate(0);
  // A rate of 0 is raised to 1.
  EXPECT_EQ(Application::FrameRate(), 1);
}

TEST_F(ServicesTest, AWebViewGoesWithItsObject) {
  Ref<WebView> view = NewObject("page")->Attach<WebView>();
  view->Load("https://example.org");
  // The callback decides whether the page may close, and false refuses.
  view->onCloseRequest = [] { return false; };
  EXPECT_FALSE(view->RequestClose());
  RemoveNow(&view->object());
  // Removing the object empties the reference at once, without a frame in between.
  EXPECT_FALSE(view);
}

}  // namespace

#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Engine.h"
#include "engine/services/Analytics.h"
#include "engine/services/LocalNotices.h"
#include "engine/services/Push.h"
#include "engine/services/Share.h"
#include "engine/services/SignIn.h"
#include "engine/services/Store.h"

// The outside services of this run: Services::Current().store->Buy(id). Each starts as its local stand-in; the program
// puts another in its place at the start.
class Services : public EnginePart {
 public:
  Services();
  static Services& Current();

  std::unique_ptr<Store> store;
  std::unique_ptr<Push> push;
  std::unique_ptr<LocalNotices> notices;
  std::unique_ptr<Analytics> analytics;
  std::unique_ptr<SignIn> signIn;
  std::unique_ptr<Share> share;

  // At the start of the next frame, whatever the time scale: answers never come inside the call that asks.
  void Later(std::function<void()> answer);
  void ReadInput() override;

 private:
  std::vector<std::function<void()>> answers_;
};

#include <gtest/gtest.h>

#include "engine/base/DateTime.h"
#include "game/offline/NetLocalSvr.h"
#include "game/story/scenario/ScenarioMgr.h"
#include "game/ui/framework/FLocalizeAtlas.h"
#include "game/ui/framework/FLocalizeString.h"
#include "game/ui/framework/UIValue.h"
#include "tests/support/FreshTables.h"

namespace {

template <class... T>
void Release() {
  ((T::HasInstance() ? T::Instance().Release() : void()), ...);
}

// What outlives an engine is behind each test as it was before: one process may run them all.
class CleanSlate : public testing::EmptyTestEventListener {
  void OnTestEnd(const testing::TestInfo&) override {
    RestoreTables();
    UseNoTables();
    ReleaseClock();
    Release<FLocalizeAtlas, FLocalizeString, NetLocalSvr, ScenarioMgr, UIValue>();
  }
};

[[maybe_unused]] const bool s_listens = (testing::UnitTest::GetInstance()->listeners().Append(new CleanSlate), true);

}  // namespace

/*
 * Packs a one-ball unit with different colour tables and checks that a wrong colour name or value
 * is reported with its file, while right ones, also through a second name, pass in silence.
 */
#include <gtest/gtest.h>

#include "tests/support/ContentFolder.h"
#include "tests/support/PackingError.h"

namespace {

TEST(UnitFileTest, AMistypedColourIsTold) {
  const struct {
    const char *colours, *shape, *reason;
  } cases[] = {{R"("fur": "#7A2E22")", "fur", ""},
               {R"("fur": "brown", "brown": "#7A2E22")", "fur", ""},
               {R"("fur": "#7A2E22", "bely": "#C98A5A")", "fur", "no shape is \"bely\""},
               {R"("fur": "#7A2E22")", "furr", "there is no colour furr"},
               {R"("fur": "#7A2E2")", "fur", "there is no colour #7A2E2"}};
  const std::string moves = ContentFolder() / "unit/Unit/Character/Veyra_L/Veyra_H.moves";
  for (const auto& [colours, shape, reason] : cases) {
    const std::string text = "{\"only\": \"model\", \"moves\": \"" + moves + "\", \"colours\": {" + colours +
                             R"(}, "shapes": [{"ball": ["head", 0, 0, 0, 1, 1, 1], "colour": ")" + shape + "\"}]}";
    const std::string told = PackingErrorOf("unit/Unit/Monster/Wolf.unit", text);
    // An empty reason marks a valid row. It is found in any text, so for such rows the two checks
    // below do the work: they demand that nothing is printed.
    EXPECT_NE(told.find(reason), std::string::npos) << told;
    EXPECT_EQ(told.empty(), !*reason) << told;
    EXPECT_EQ(told.find("Wolf.unit: ") == std::string::npos, !*reason) << told;
  }
}

}  // namespace

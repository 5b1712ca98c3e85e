#include "game/ui/motion/custom/CustomActionsForTests.h"

namespace lumaro {

TEST_F(CustomActionsTest, ShowHowFarTheirStepIs) {
  CheckProgress({{"MoveCurveCustomAction", R"("target": "@Piece", "from": "@Zero", "to": "@Right")", "y", 0, 90, 0, 20},
                 {"ImageFillCustomAction", R"("image": "@Piece", "to": 1)", "fill", 0, 0.5f, 1, 0}});
}

TEST_F(CustomActionsTest, NumbersCount) {
  CheckNumbers({{"InterpolateNumberCustomAction", R"("to": 1000)", 0.5f, "500"},
                {"InterpolateNumberCustomAction", R"("to": 1000)", 0.0025f, "2"},
                {"InterpolateNumberCustomAction", R"("to": 1000)", 7, "1,000"}});
}

}  // namespace lumaro

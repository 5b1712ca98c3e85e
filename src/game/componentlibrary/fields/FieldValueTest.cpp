#include <gtest/gtest.h>
#include "game/componentlibrary/fields/FieldLabelDebugHandler.h"
#include "game/componentlibrary/fields/FieldValue.h"

namespace lumaro {

TEST(FieldValue, IsReadAsTextNumberOrFlag) {
  const struct {
    FieldValue value;
    const char* text;
    double number;
    bool flag;
  } cases[] = {
      {{}, "Null", 0, false},         {"TRUE", "TRUE", 0, true},
      {"1", "1", 1, false},           {"12 m", "12 m", 0, false},
      {-1200, "-1,200", -1200, true}, {2.0f, "2", 2, true},
      {false, "False", 0, false},     {std::int64_t(1) << 31, "2,147,483,648", 2147483648.0, true}};
  for (auto& c : cases) {
    EXPECT_EQ(c.value.ToString(), c.text);
    EXPECT_EQ(c.value.ToNumber(), c.number) << c.text;
    EXPECT_EQ(c.value.ToBool(), c.flag) << c.text;
  }
  EXPECT_THROW(FieldValue(Color()).ToString(), OutOfRangeError);
  EXPECT_THROW(FieldValue(TimeSpan()).ToNumber(), OutOfRangeError);
  EXPECT_FALSE(FieldValue(1) == FieldValue(true));
}

TEST(FieldValue, ABufferIsReadAsItIsNow) {
  const auto score = std::make_shared<CharArray>("10");
  const FieldValue value = score;
  score->Clear();
  score->Write("12");
  EXPECT_EQ(value.ToString(), "12");
  EXPECT_THROW(value.ToInt(), OutOfRangeError);
  EXPECT_FALSE(value == FieldValue(std::make_shared<CharArray>("12")));
}

TEST(FieldValue, WholeNumbersAreCutNotRounded) {
  const std::pair<FieldValue, int> cases[] = {
      {-2.9f, -2}, {"12", 12}, {"1.5", 0}, {0xFFFFFFFFu, -1}, {(std::int64_t(1) << 60) + 7, 7}, {true, 1}};
  for (auto& [value, whole] : cases) EXPECT_EQ(value.ToInt(), whole);
}

TEST(FieldValue, AnObjectHasItsOwnTextAndEquality) {
  const TimeSpan span = TimeSpan::FromSeconds(5);
  const FieldValue held = FieldValue::CreateObject(span), absent = FieldValue::CreateObject<const TimeSpan*>(nullptr);
  EXPECT_EQ(held.ToString(), span.ToString());
  EXPECT_TRUE(held.ToBool() && !absent.ToBool());
  EXPECT_TRUE(held == FieldValue::CreateObject(TimeSpan::FromSeconds(5)));
  EXPECT_FALSE(held == FieldValue::CreateObject(TimeSpan()) || held == absent || held == FieldValue(span));
}

TEST(FieldProvider, HandsItsSetupToAnotherOfItsKind) {
  Ref<SceneObject> object = SceneObject::Create("Providers");
  auto* first = object->AddComponent<BasicValueFieldProvider>();
  auto* second = object->AddComponent<BasicValueFieldProvider>();
  first->Fill(-2.7);
  first->Propagate(*second);
  EXPECT_TRUE(second->GetFieldValue("IntValue") == FieldValue(-2));
  EXPECT_EQ(second->GetFieldKeys().front(), "IsSetupValid");
  EXPECT_EQ(FieldProviderIdentifier(second).ComponentIndex(), FieldProviderIdentifier(first).ComponentIndex() + 1);
}

TEST(FieldProvider, BuiltInOnesAreFoundByName) {
  FieldTypeFactory types;
  types.Register<SystemInfoFieldProvider>("DeviceFacts");
  EXPECT_EQ(types.Get("DeviceFacts")()->GetFieldKeys(), types.Get("SystemInfoFieldProvider")()->GetFieldKeys());
  EXPECT_FALSE(types.Get("Nobody"));
  EXPECT_EQ(types.Get("DeviceFacts")()->GetFieldKeys().size(), 18u);
  EXPECT_EQ(types.Get("QualitySettingsFieldProvider")()->GetFieldValue("ShadowProjection").ToString(), "StableFit");
}

TEST(FieldLabelDebugHandler, FindsWordsThatWouldEscapeTranslation) {
  const std::pair<const char*, bool> cases[] = {
      {"", false},       {"[Done]%", false},  {"[a] / [b]", false}, {"12", true},
      {"Won [n]", true}, {"[n] ü [m]", true}, {"[a[b]", true},      {"[open", true}};
  for (auto [text, found] : cases) EXPECT_EQ(FieldLabelDebugHandler::ContainsLocalisableText(text), found) << text;
}

TEST(FieldLabelDebugHandler, LengthensTextsOrShowsTheirKeys) {
  using enum FieldLabelDebugHandler::TextOverrideType;
  FieldLabelDebugHandler handler;
  handler.SetOverrideType(MaxTextDynamic);
  EXPECT_EQ(handler.GetDebugOverriddenText("Höhe", "key"), "Höhe Höhe Hö");
  EXPECT_EQ(handler.GetDebugOverriddenText("", "key"), "");
  handler.SetOverrideType(MaxTextFixed);
  EXPECT_EQ(handler.GetDebugOverriddenText("", "key"), std::string(100, ' '));
  handler.SetOverrideType(ShowLocalisationId);
  EXPECT_EQ(handler.GetDebugOverriddenText("Play", "key") + handler.GetDebugOverriddenText("Play", " "), "keyPlay");
}

}  // namespace lumaro

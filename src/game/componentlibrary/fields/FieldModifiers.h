#pragma once
#include "core/time/Clock.h"
#include "engine/tween/Tween.h"
#include "game/componentlibrary/fields/FieldViewer.h"
#include "game/text/LangTranslator.h"

namespace lumaro {

// Converts a date to the remaining time. The time counts down to zero.
class FieldModifierCountdown final : public BaseFieldModifier {
 public:
  void OnUpdate() override { SetDirty(); }

 private:
  FieldValue Modify(const FieldValue& value) override;
  Inject<IClock> clock;
  TimeFormat timeFormat = TimeFormat::Friendly;

 public:
  using Authored = Fields<BaseFieldModifier, &FieldModifierCountdown::timeFormat>;
};

// Converts a date to a text in the format of the player's language.
class FieldModifierDateTimeFormatter final : public BaseFieldModifier {
 public:
  enum class DateKind { Unspecified, Utc, Local };
  enum class Format { DateAndTime, DateAndTimeLong, Date, DateLong, Time, TimeFull, Custom };

  bool IsCustomFormat() const { return format == Format::Custom; }
  static std::string GetFormatString(Format format, const std::string& fallback);  // returns a pattern for FormatDate
  static FieldValue DateTimeToValue(DateTime dateTime, DateKind kind, const std::string& pattern);

 private:
  FieldValue Modify(const FieldValue& value) override;
  DateKind kind = DateKind::Local;
  Format format = Format::DateAndTime;
  std::string customFormat = "dddd dd/MM/yyy HH:mm:ss tt";

 public:
  using Authored = Fields<BaseFieldModifier, &FieldModifierDateTimeFormatter::kind,
                          &FieldModifierDateTimeFormatter::format, &FieldModifierDateTimeFormatter::customFormat>;
};

// Converts seconds or a time span to a text.
class FieldModifierTimeSpan final : public BaseFieldModifier {
 public:
  enum class Rounding { None, Floor, Round, Ceiling };  // rounds to whole seconds

 private:
  FieldValue Modify(const FieldValue& value) override;
  TimeFormat timeFormat = TimeFormat::Friendly;
  Rounding rounding = Rounding::None;

 public:
  using Authored = Fields<BaseFieldModifier, &FieldModifierTimeSpan::timeFormat, &FieldModifierTimeSpan::rounding>;
};

class FieldModifierRoundNumber final : public BaseFieldModifier {
 public:
  enum class RoundBehaviour { Ceil, Floor, Nearest };

 private:
  FieldValue Modify(const FieldValue& value) override;
  RoundBehaviour roundBehaviour = RoundBehaviour::Ceil;

 public:
  using Authored = Fields<BaseFieldModifier, &FieldModifierRoundNumber::roundBehaviour>;
};

class FieldModifierMultiplyColor final : public BaseFieldModifier {
 public:
  void SetColor(Color tint);

 private:
  FieldValue Modify(const FieldValue& value) override;
  Color color;

 public:
  using Authored = Fields<BaseFieldModifier, &FieldModifierMultiplyColor::color>;
};

// Shows a share of a number.
class FieldModifierProgress final : public BaseFieldModifier {
 public:
  void SetProgress(float share);

 private:
  FieldValue Modify(const FieldValue& value) override;
  float progress = 1;

 public:
  using Authored = Fields<BaseFieldModifier, &FieldModifierProgress::progress>;
};

// When a number changes, the shown value moves gradually to the new number.
class FieldModifierTweenChanges final : public BaseFieldModifier {
 public:
  void Pause(bool pause);  // stops the animation; new numbers are then shown without one
  void OnDisabled() override;

 private:
  FieldValue Modify(const FieldValue& value) override;
  void SetProgress(float share);

  float duration = 1;  // seconds
  EaseKind ease = EaseKind::InOutQuad;
  bool playOnShow = false;  // true: the first number starts at 0
  std::optional<double> target, shown;
  double previous = 0;
  float progress = 1;
  bool paused = false;
  Tween tween;

 public:
  using Authored = Fields<BaseFieldModifier, &FieldModifierTweenChanges::duration, &FieldModifierTweenChanges::ease,
                          &FieldModifierTweenChanges::playOnShow>;
};

}  // namespace lumaro

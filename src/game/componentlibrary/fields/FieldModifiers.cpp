#include "game/componentlibrary/fields/FieldModifiers.h"

#include "core/text/DatePattern.h"
#include "engine/tween/Tweens.h"
#include "game/text/Lang.h"
#include "game/ui/shapes/ShapeGrid.h"

namespace lumaro {

static std::string TextOf(TimeSpan span, TimeFormat format) {
  return Lang::IsReady() ? Lang::Timespan(span, format).ToString() : "";
}

FieldValue FieldModifierCountdown::Modify(const FieldValue& value) {
  const DateTime* end = value.Get<DateTime>();
  return end && clock ? TextOf(std::max(*end - clock->Now(), TimeSpan()), timeFormat) : value;
}

std::string FieldModifierDateTimeFormatter::GetFormatString(Format format, const std::string& fallback) {
  switch (format) {
    case Format::DateAndTime: return "g";
    case Format::DateAndTimeLong: return "f";
    case Format::Date: return "d";
    case Format::DateLong: return "D";
    case Format::Time: return "t";
    case Format::TimeFull: return "T";
    case Format::Custom: break;
  }
  return fallback;
}

FieldValue FieldModifierDateTimeFormatter::DateTimeToValue(
    DateTime dateTime, DateKind kind, const std::string& pattern) {
  return FormatDate(dateTime, pattern, Lang::Culture(), kind == DateKind::Local ? DateZone::Local : DateZone::Utc);
}

FieldValue FieldModifierDateTimeFormatter::Modify(const FieldValue& value) {
  const DateTime* date = value.Get<DateTime>();
  return date ? DateTimeToValue(*date, kind, GetFormatString(format, customFormat)) : value;
}

FieldValue FieldModifierTimeSpan::Modify(const FieldValue& value) {
  if (const TimeSpan* span = value.Get<TimeSpan>()) return TextOf(*span, timeFormat);
  double seconds = value.ToNumber();
  if (rounding != Rounding::None)
    seconds =
        rounding == Rounding::Floor ? std::floor(seconds)
        : rounding == Rounding::Round
            ? std::nearbyint(seconds)
            : std::ceil(seconds);
  return TextOf(TimeSpan::FromSeconds(seconds), timeFormat);
}

FieldValue FieldModifierRoundNumber::Modify(const FieldValue& value) {
  const float* number = value.Get<float>();
  if (!number) return value;
  if (roundBehaviour == RoundBehaviour::Nearest) return TruncToInt(std::nearbyint(*number));
  return TruncToInt(roundBehaviour == RoundBehaviour::Ceil ? std::ceil(*number) : std::floor(*number));
}

void FieldModifierMultiplyColor::SetColor(Color tint) {
  if (std::exchange(color, tint) != tint) SetDirty();
}

FieldValue FieldModifierMultiplyColor::Modify(const FieldValue& value) {
  return value.Get<Color>() ? Tinted(*value.Get<Color>(), color) : value;
}

void FieldModifierProgress::SetProgress(float share) {
  if (std::exchange(progress, share) != share) SetDirty();
}

FieldValue FieldModifierProgress::Modify(const FieldValue& value) {
  if (value.Get<std::int64_t>()) return static_cast<std::int64_t>(value.ToNumber() * progress);
  return value.Get<int>() || value.Get<float>() ? value.ToFloat() * progress : value;
}

void FieldModifierTweenChanges::Pause(bool pause) {
  paused = pause;
  if (paused) tween.Kill();
}

void FieldModifierTweenChanges::OnDisabled() {
  tween.Kill();
  target.reset();
  shown.reset();
  previous = 0;
  progress = 1;
}

void FieldModifierTweenChanges::SetProgress(float share) {
  progress = share;
  SetDirty();
}

FieldValue FieldModifierTweenChanges::Modify(const FieldValue& value) {
  if (!value.Get<int>() && !value.Get<float>() && !value.Get<std::int64_t>()) return value;
  const double number = value.ToNumber();
  if (std::isnan(number)) return value;
  if (!paused && target != number) {
    const bool runs = shown || playOnShow;
    previous = shown.value_or(0);
    target = number;
    tween.Kill();
    progress = runs ? 0 : 1;
    if (runs)
      tween = ValueTo(Func<float>(this, [this] { return progress; }), {this, &FieldModifierTweenChanges::SetProgress},
                      1, duration)
                  .Ease(ease);
  }
  shown = previous + (number - previous) * progress;
  if (value.Get<float>()) return static_cast<float>(*shown);
  const auto whole = static_cast<std::int64_t>(std::nearbyint(*shown));
  return value.Get<int>() ? FieldValue(static_cast<int>(whole)) : whole;
}

}  // namespace lumaro

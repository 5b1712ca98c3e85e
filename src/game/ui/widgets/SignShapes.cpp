#include "game/ui/widgets/SignShapes.h"

#include <charconv>
#include <numbers>

#include "engine/Single.h"

namespace lumaro {

namespace {

// The outlines in the format of SVG paths: letters stand for lines, curves and arcs. Lower-case letters use coordinates
// relative to the last point.
constexpr struct {
  Sign sign;
  const char* path;
} kShapes[] = {
    {Sign::Play, "M12 7.5c0-2.6 2.8-4.2 5-2.9l25 16.4c2 1.3 2 4.7 0 6L17 43.4c-2.2 1.3-5-.3-5-2.9z"},
    {Sign::Pause,
     "M13 6h3a4 4 0 0 1 4 4v28a4 4 0 0 1-4 4h-3a4 4 0 0 1-4-4V10a4 4 0 0 1 4-4zM32 6h3a4 4 0 0 1 4 4v28a4 4 0 0 1-4 4h-3a4 4 0 0 1-4-4V10a4 4 0 0 1 4-4z"},
    {Sign::Again, "M24 6a18 18 0 1 0 18 18h-7a11 11 0 1 1-11-11v7l13-10.5L24-1z"},
    {Sign::Close, "M12 6 24 18 36 6l6 6-12 12 12 12-6 6-12-12-12 12-6-6 12-12L6 12z"},
    {Sign::Next, "M15 6h10l12 18-12 18H15l12-18z"},
    {Sign::Previous, "M33 6H23L11 24l12 18h10L21 24z"},
    {Sign::Star, "m24 3 6.3 13.5 14.7 1.9-10.8 10.2 2.8 14.6L24 36l-13 7.2 2.8-14.6L3 18.4l14.7-1.9z"},
    {Sign::Coin, "M24 3a21 21 0 1 0 0 42 21 21 0 0 0 0-42zm0 13 8 8-8 8-8-8z"},
    {Sign::Gem, "M13 5h22l11 13-22 27L2 18z"},
    {Sign::Clock, "M24 4a20 20 0 1 0 0 40 20 20 0 0 0 0-40zm-3 8h6v11l7 6-4 5-9-8z"},
    {Sign::Lock, "M8 21h4v-5a12 12 0 0 1 24 0v5h4v23H8zm10 0h12v-5a6 6 0 0 0-12 0z"},
    {Sign::Check, "m6 25 7-7 8 8L36 9l7 7-22 24z"},
    {Sign::Shop, "M6 6h36l3 13a7 7 0 0 1-4 6v18H7V25a7 7 0 0 1-4-6zm8 22v9h20v-9z"},
    {Sign::Songs, "M4 42V20a20 16 0 0 1 40 0v22h-8V22a12 9 0 0 0-24 0v20zM18 42V27a6 6 0 0 1 12 0v15z"},
    {Sign::Lamp, "M14 4h20v5H14zM10 12h28a16 16 0 0 1 0 24H10a16 16 0 0 1 0-24zm4 27h20v5H14z"},
    {Sign::Flag, "M8 3h6v42H8zM16 6h26l-7 9 7 9H16z"},
    {Sign::People,
     "M17 5a9 9 0 1 0 0 18 9 9 0 0 0 0-18zM1 43c0-22 32-22 32 0zM36 43h11c0-13-8-18-15-16 3 4 4 9 4 16zM34 10a7 7 0 1 0 0 14 7 7 0 0 0 0-14z"},
    {Sign::Gear,
     "M20 2h8l1 6 5 2 5-4 5 6-4 5 2 5 5 1v7l-6 2-2 4 4 5-6 5-5-3-4 2-1 5h-7l-1-6-5-2-5 4-5-6 4-5-2-5-5-1v-7l6-2 2-4-4-5 6-5 5 3 4-2zm4 14a8 8 0 1 0 0 16 8 8 0 0 0 0-16z"},
    {Sign::Heart, "M24 44C11 34 3 27 3 17 3 5 19 2 24 13 29 2 45 5 45 17 45 27 37 34 24 44z"},
    {Sign::Search,
     "M20 3a17 17 0 1 0 0 34 17 17 0 0 0 0-34zm0 7a10 10 0 1 1 0 20 10 10 0 0 1 0-20zM29.5 35 35 29.5 46 40.5 40.5 46z"},
    {Sign::Filter, "M4 8h40v7H4zM11 20.5h26v7H11zM18 33h12v7H18z"},
    {Sign::Down, "M19.5 4h9v21H41L24 45 7 25h12.5z"},
    {Sign::Plus, "M19.5 6h9v13.5H42v9H28.5V42h-9V28.5H6v-9h13.5z"},
    {Sign::Info, "M24 3a5.5 5.5 0 1 0 0 11 5.5 5.5 0 0 0 0-11zM15 19h14v19h5v6H15v-6h5V25h-5z"},
    {Sign::Note, "M21 3h7c1 7 13 7 12 21-2-5-7-8-12-8v19a10.5 10 0 1 1-7-9.4z"},
    {Sign::Box, "M4 7h40v11H4zM7 21h34v22H7zm11 5v5h12v-5z"},
    {Sign::Cards, "M17 4h25v34H17zM6 11h8v30h18v4H6z"},
    {Sign::Trophy,
     "M12 5h24v4h8v7a10 10 0 0 1-9 10 12 12 0 0 1-8 6v5h8v6H13v-6h8v-5a12 12 0 0 1-8-6A10 10 0 0 1 4 16V9h8z"},
    {Sign::Up, "M24 5 43 26H30v17H18V26H5z"},
    {Sign::Send, "M3 22 44 5 35 43 23 33l11-17-17 14z"},
    {Sign::Bookmark, "M10 4h28v41L24 33 10 45z"},
    {Sign::Leave, "M5 5h22v7H12v24h15v7H5zM19 20.5h13V12l14 12-14 12v-8.5H19z"},
    {Sign::Copy, "M6 14h7v23h19v7H6zM18 4h24v28H18z"},
    {Sign::Ticket, "M3 10h42v8a6 6 0 0 0 0 12v8H3v-8a6 6 0 0 0 0-12zM29 14h4v5h-4zM29 21.5h4v5h-4zM29 29h4v5h-4z"},
    {Sign::Pass,
     "M12 14h24a4 4 0 0 1 4 4v24a4 4 0 0 1-4 4H12a4 4 0 0 1-4-4V18a4 4 0 0 1 4-4zM12 2h7l5 8 5-8h7l-7 13H19zM16 22v18h4V34h12l-4-6 4-6z"},
    {Sign::Palette,
     "M24 3a21 21 0 1 0 0 42c4.5 0 6.5-4.5 4-8.5-2.5-4 0-8.5 5-8.5h5c5 0 7-3 7-7C45 10.5 35.5 3 24 3zM7.5 26a4.5 4.5 0 1 1 9 0 4.5 4.5 0 1 1-9 0zM12.5 14.5a4.5 4.5 0 1 1 9 0 4.5 4.5 0 1 1-9 0zM25 12a4.5 4.5 0 1 1 9 0 4.5 4.5 0 1 1-9 0z"},
};

class PathReader {
 public:
  explicit PathReader(std::string_view path) : rest(path) {}

  Outline Read() {
    char command = 'M';
    for (Skip(); !rest.empty(); Skip()) {
      if (std::isalpha(static_cast<unsigned char>(rest[0]))) {
        command = rest[0];
        rest.remove_prefix(1);
      }
      Draw(command);
      if (command == 'M') command = 'L';
      if (command == 'm') command = 'l';
    }
    return outline;
  }

 private:
  void Skip() {
    while (!rest.empty() && (rest[0] == ' ' || rest[0] == ',')) rest.remove_prefix(1);
  }
  float Number() {
    Skip();
    float value = 0;
    const char* end = std::from_chars(rest.data(), rest.data() + rest.size(), value).ptr;
    rest.remove_prefix(end - rest.data());
    return value;
  }
  Vec2 Point(bool relative) {
    const float x = Number(), y = Number();
    return relative ? at + Vec2{x, y} : Vec2{x, y};
  }
  void To(Vec2 point) {
    at = point;
    outline.Line(at.x, at.y);
  }

  void Draw(char command) {
    const bool relative = std::islower(static_cast<unsigned char>(command));
    switch (std::toupper(static_cast<unsigned char>(command))) {
      case 'M':
        start = at = Point(relative);
        outline.Move(at.x, at.y);
        break;
      case 'L': To(Point(relative)); break;
      case 'H': To({Number() + (relative ? at.x : 0), at.y}); break;
      case 'V': To({at.x, Number() + (relative ? at.y : 0)}); break;
      case 'Z': at = start; break;
      case 'C': Curve(relative); break;
      case 'A': Arc(relative); break;
      default: throw InvalidOperationError(Concat("No sign is drawn with '", std::string(1, command), "'"));
    }
  }

  void Curve(bool relative) {
    constexpr int kSteps = 10;
    const Vec2 a = at, b = Point(relative), c = Point(relative), d = Point(relative);
    for (int i = 1; i <= kSteps; ++i) {
      const float t = static_cast<float>(i) / kSteps, s = 1 - t;
      To(a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t));
    }
  }

  // Draws an arc of an ellipse between two points. The centre has to be calculated.
  void Arc(bool relative) {
    Vec2 radius{Number(), 0};
    radius.y = Number();
    Number();  // ignores the rotation, which is always 0
    const bool large = Number() > 0, clockwise = Number() > 0;
    const Vec2 from = at, to = Point(relative), half = (from - to) * 0.5f;
    Vec2 unit{half.x / radius.x, half.y / radius.y};
    const float length = unit.Length();
    if (length > 1) {  // the ellipse is too small for the distance, so it is enlarged
      radius = radius * length;
      unit = unit * (1 / length);
    }
    const float reach = std::min(1.0f, unit.Length());
    const float away = std::sqrt(std::max(0.0f, 1 - reach * reach)) * (large == clockwise ? -1.0f : 1.0f);
    const Vec2 across = reach > 0 ? Vec2{unit.y / reach, -unit.x / reach} : Vec2{};
    const Vec2 center = (from + to) * 0.5f + across * radius * away;
    const float first = std::atan2((from.y - center.y) / radius.y, (from.x - center.x) / radius.x);
    float turn = std::atan2((to.y - center.y) / radius.y, (to.x - center.x) / radius.x) - first;
    constexpr float kFullTurn = 2 * std::numbers::pi_v<float>;
    if (clockwise && turn <= 0) turn += kFullTurn;
    if (!clockwise && turn >= 0) turn -= kFullTurn;
    constexpr int kSteps = 24;
    for (int i = 1; i <= kSteps; ++i) {
      const float angle = first + turn * static_cast<float>(i) / kSteps;
      To(center + Vec2{std::cos(angle), std::sin(angle)} * radius);
    }
  }

  std::string_view rest;
  Outline outline;
  Vec2 at, start;
};

struct Outlines {
  std::unordered_map<Sign, Outline> known;
};

}  // namespace

const Outline& OutlineOf(Sign sign) {
  auto [found, fresh] = Single<Outlines>().known.try_emplace(sign);
  if (!fresh) return found->second;
  for (const auto& shape : kShapes)
    if (shape.sign == sign) found->second = PathReader(shape.path).Read();
  return found->second;
}

}  // namespace lumaro

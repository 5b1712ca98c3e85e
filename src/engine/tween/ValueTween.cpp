#include "engine/tween/ValueTween.h"

namespace engine {

PathTween::PathTween(Func<Vec3> get, core::Callback<Vec3> set, std::vector<Vec3> points, std::vector<float> seconds)
    : get(std::move(get)), set(std::move(set)), points(std::move(points)), seconds(std::move(seconds)) {
  if (this->points.size() != this->seconds.size())
    throw OutOfRangeError(Concat("A path of ", this->points.size(), " points has ", this->seconds.size(), " times"));
  for (float each : this->seconds) length += each;
}

void PathTween::Show(double, double moment, Pass) {
  if (!from) from = get();
  const Vec3 origin = relative ? *from : Vec3();
  Vec3 start = *from;
  for (std::size_t i = 0; i < points.size(); ++i) {
    const Vec3 end = origin + points[i];
    if (moment < seconds[i]) return set(Along(start, end, Eased(static_cast<float>(moment), seconds[i])));
    moment -= seconds[i];
    start = end;
  }
  set(start);
}

}  // namespace engine

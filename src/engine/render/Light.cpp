#include "engine/render/Light.h"

#include "engine/Single.h"

namespace engine {

namespace {
struct Lamps {
  std::vector<Light*> active;
};
}  // namespace

const std::vector<Light*>& Light::Active() { return Single<Lamps>().active; }
void Light::OnEnabled() { Single<Lamps>().active.push_back(this); }
void Light::OnDisabled() { std::erase(Single<Lamps>().active, this); }
Light::~Light() { Light::OnDisabled(); }

}  // namespace engine

#include "game/componentlibrary/motion/FlowTransformProxy.h"

namespace lumaro {

// in the order of registration
static Static<std::unordered_map<std::string, std::vector<Ref<FlowTransformProxy>>>> proxies;

std::vector<Ref<FlowTransformProxy>> FlowTransformProxy::GetAllProxies(const std::string& name) {
  auto known = proxies->find(name);
  return known == proxies->end() ? std::vector<Ref<FlowTransformProxy>>() : known->second;
}

FlowTransformProxy* FlowTransformProxy::GetProxy(const std::string& name) {
  auto known = proxies->find(name);
  if (known == proxies->end()) return nullptr;
  std::erase_if(known->second, [](auto& proxy) { return !proxy; });
  return known->second.empty() ? nullptr : known->second.back().get();
}

Transform* FlowTransformProxy::GetTransform(const std::string& name) {
  FlowTransformProxy* proxy = GetProxy(name);
  return proxy ? proxy->Placement() : nullptr;
}

void FlowTransformProxy::Set(std::string name) {
  Clear();
  identifier = std::move(name);
  if (autoUpdateProxy) UpdateProxy();
}

void FlowTransformProxy::UpdateProxy() {
  if (identifier.empty()) return;
  auto& known = (*proxies)[identifier];
  if (!std::ranges::count(known, this)) known.emplace_back(this);
}

void FlowTransformProxy::Clear() {
  auto known = proxies->find(identifier);
  if (known == proxies->end()) return;
  std::erase(known->second, this);
  if (known->second.empty()) proxies->erase(known);
}

}  // namespace lumaro

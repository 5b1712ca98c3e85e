#include "game/app/contexts/DiContext.h"

#include "core/callbacks/Unhandled.h"
#include "engine/assets/SceneManager.h"
#include "game/app/contexts/ContextHook.h"

namespace lumaro {

DiContext* DiContext::Create(const ComponentType& type, const std::string& name,
                             const std::vector<Ref<IDiInstaller>>& installers, DiContainer* parent) {
  SceneObject* object = SceneObject::Create(name.empty() ? ShortName(type.key) : name);
  object->SetActive(false);  // inactive, because the container must exist before OnCreated is called
  auto* context = static_cast<DiContext*>(object->AddComponent(type));
  context->container = context->CreateContainer(parent);
  object->SetActive(true);
  for (const Ref<IDiInstaller>& installer : installers) context->Install(installer);
  context->InstallInstallers();
  context->container->Initialize();
  return context;
}

void DiContext::StartContext() {
  if (container) return;
  container = CreateContainer(GetParentContainer());
  InstallAndInjectBindings();
}

DiContainer* DiContext::GetParentContainer() {
  if (findFromParentTransform)
    parentContext = Owner()->Parent() ? Owner()->Parent()->GetComponentInParent<DiContext>() : nullptr;
  if (parentContext) return parentContext->Container();
  return parentResource ? parentResource->GetParentContainer() : nullptr;
}

Ref<DiEngineContainer> DiContext::CreateContainer(DiContainer* parent) {
  auto made = New<DiEngineContainer>(*this, parent);
  made->Name = Name();
  return made;
}

void DiContext::InstallAndInjectBindings() {
  std::vector<Ref<Component>> components;
  FindInjectableComponents(components);
  InstallInstallers();
  container->Initialize();
  RemoveInstallersFromObjectsToInject(components);
  InjectComponents(components);
}

void DiContext::FindInjectableComponents(std::vector<Ref<Component>>& result) {
  if (_injectChildObjects) FindInjectableComponentsInside(*Owner(), result);
}

void DiContext::FindInjectableComponentsInside(const SceneObject& go, std::vector<Ref<Component>>& result) {
  container->AddInjectableComponentsRecursive(go, result, /*includeInactive=*/true);
}

void DiContext::FindInjectableComponentsInScene(bool includeOtherScenes, std::vector<Ref<Component>>& result) {
  auto findIn = [&](const std::vector<SceneObject*>& roots) {
    for (SceneObject* root : roots)
      if (root->ActiveInHierarchy()) FindInjectableComponentsInside(*root, result);
  };
  if (!includeOtherScenes) return findIn(Owner()->Scene()->RootObjects());
  for (Scene* scene : SceneManager::Scenes()) findIn(scene->RootObjects());
  findIn(KeptObjects());
}

void DiContext::InstallInstallers() {
  for (const Ref<DiEngineInstaller>& installer : std::vector(_installers)) Install(installer);
  for (const Callback<DiContext&>& bindTools : *afterContextInstallers) bindTools(*this);
}

void DiContext::Install(const Ref<IDiInstaller>& installer) {
  if (!installer) return;
  container->Inject(*installer.Whole());
  installer->InstallTo(*container);
}

void DiContext::RemoveInstallersFromObjectsToInject(std::vector<Ref<Component>>& components) {
  std::erase_if(components, [this](const Ref<Component>& component) {
    return std::ranges::any_of(_installers, [&](auto& installer) { return installer == component; });
  });
}

void DiContext::InjectComponents(const std::vector<Ref<Component>>& components) { container->InjectAll(components); }

void DiContext::OnDestroyed() {
  if (!container) return;
  Ref<DiEngineContainer> ending = std::exchange(container, nullptr);
  try {
    // Otherwise the container's destructor tells the objects that it has injected.
    if (ending->HasInitialized()) ending->Destroy();
  } catch (...) {
    ReportUnhandled(std::current_exception(), "context's end");
  }
  ending->GetLife().End();  // after this, no callback or task of this context runs
}

DiContext* DiContextFactory::Create() {
  auto* context = DiContext::Create<DiContext>("Di Context", {New<DiInstaller>()});
  KeepAcrossSceneLoads(*context->Owner());
  return context;
}

}  // namespace lumaro

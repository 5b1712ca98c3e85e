#pragma once
#include "game/app/contexts/IDiInstaller.h"

namespace lumaro {

// Provides the parent container of a context that is part of a scene.
class ParentDiContainerResource : public Component {
 public:
  virtual DiContainer* GetParentContainer() = 0;
};

// A part of the app with its own services, such as a session. Installers bind the services to the context's container.
// The context also injects the scene objects around it. The services end when the context's scene object is destroyed.
class DiContext : public Component {
 public:
  // Creates a context whose services are ready. An empty name is replaced by the name of the class.
  template <class TContext>
  static TContext* Create(const std::string& name, const std::vector<Ref<IDiInstaller>>& installers,
                          DiContainer* parent = nullptr) {
    return static_cast<TContext*>(Create(ComponentTypeOf<TContext>(), name, installers, parent));
  }

  DiEngineContainer* Container() const { return container.get(); }  // null before the context has started

  void OnCreated() override {
    if (autoStart) StartContext();
  }
  void OnDestroyed() override;
  virtual void StartContext();

 protected:
  virtual DiContainer* GetParentContainer();
  virtual Ref<DiEngineContainer> CreateContainer(DiContainer* parent);
  virtual void InstallAndInjectBindings();
  virtual void FindInjectableComponents(std::vector<Ref<Component>>& result);
  virtual void InstallInstallers();
  virtual void RemoveInstallersFromObjectsToInject(std::vector<Ref<Component>>& components);
  virtual void InjectComponents(const std::vector<Ref<Component>>& components);

  void Install(const Ref<IDiInstaller>& installer);
  void FindInjectableComponentsInside(const SceneObject& go, std::vector<Ref<Component>>& result);
  void FindInjectableComponentsInScene(bool includeOtherScenes, std::vector<Ref<Component>>& result);

 private:
  static DiContext* Create(const ComponentType& type, const std::string& name,
                           const std::vector<Ref<IDiInstaller>>& installers, DiContainer* parent);
  Ref<DiEngineContainer> container;

  bool autoStart = true;
  std::vector<Ref<DiEngineInstaller>> _installers;
  bool _injectChildObjects = false;
  bool findFromParentTransform = false;  // the parent is the nearest context above this object in the scene
  Ref<DiContext> parentContext;
  Ref<ParentDiContainerResource> parentResource;  // used when parentContext is null

 public:
  using Authored = Fields<Component, &DiContext::autoStart, &DiContext::_installers, &DiContext::_injectChildObjects,
                          &DiContext::findFromParentTransform, &DiContext::parentContext, &DiContext::parentResource>;
};

// Creates contexts without services, for tools and tests.
class IDiContextFactory {
 public:
  virtual ~IDiContextFactory() = default;
  virtual DiContext* Create() = 0;
};
class DiContextFactory final : public Object, public IDiContextFactory {
 public:
  DiContext* Create() override;
};

}  // namespace lumaro

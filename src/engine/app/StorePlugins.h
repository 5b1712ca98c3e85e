#pragma once
#include <functional>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace engine {

class JavaObject;
using JavaValue = std::variant<int, std::string, std::shared_ptr<JavaObject>>;
using JavaArguments = std::vector<JavaValue>;

// Refers to an object in the Java part of an Android app. The destructor releases the object.
class JavaObject {
 public:
  virtual ~JavaObject() = default;
  virtual void Call(const std::string& method, const JavaArguments& arguments) = 0;
};

// Creates Java objects by the full names of their classes. An unknown class throws an Error with "ClassNotFound".
class JavaBridge {
 public:
  using Receiver = std::function<void(const std::string& method, const JavaArguments& arguments)>;

  virtual ~JavaBridge() = default;
  virtual std::shared_ptr<JavaObject> Create(const std::string& className, const JavaArguments& arguments) = 0;
  virtual void CallStatic(const std::string& className, const std::string& method, const JavaArguments& arguments) = 0;
  // Creates an object that implements a Java interface. `receiver` is called on any thread. A null string arrives as an
  // empty one.
  virtual std::shared_ptr<JavaObject> CreateProxy(const std::string& interfaceName, Receiver receiver) = 0;
};

// The app's plug-in for StoreKit. It answers each call once, on any thread, with JSON. After a failure, the JSON has an
// "error".
class IiOSNativeInterface {
 public:
  using HandleNativeResponse = std::function<void(std::string)>;

  virtual ~IiOSNativeInterface() = default;
  // Both callbacks may be called any number of times, with "transactions".
  virtual void KestrunPayments_Startup(HandleNativeResponse purchasesUpdatedCallback,
                                       HandleNativeResponse restoreTransactionsCallback) = 0;
  virtual void KestrunPayments_Shutdown() = 0;
  virtual void KestrunPayments_FetchProducts(
      const std::vector<std::string>& productIdentifiers, HandleNativeResponse receiver) = 0;
  virtual void KestrunPayments_GetPurchases(HandleNativeResponse handler) = 0;
  // The answer is not JSON; empty if the app has no receipt.
  virtual void KestrunPayments_GetReceipt(HandleNativeResponse handler) = 0;
  virtual void KestrunPayments_StartPurchase(const std::string& productIdentifier, const std::string& username,
                                             bool askToBuyInSandbox, HandleNativeResponse handler) = 0;
  virtual void KestrunPayments_ConsumePurchase(
      const std::string& transactionIdentifier, const std::string& productIdentifier, HandleNativeResponse handler) = 0;
  virtual void KestrunPayments_StartRestorePurchases(HandleNativeResponse handler) = 0;
};

}  // namespace engine

#include "net/batching/RpcCommand.h"

#include "data/ProtoInput.h"
#include "net/hub/RpcServices.h"

namespace lumaro::net::detail {

bool DecodeResponse(NetworkCommand& command, const Bytes& bytes, const TypeInfo& type, Ptr<ProtoItem>& response) {
  try {
    response = FromBytes(bytes, type);
  } catch (const Error& failure) {
    command.ReceivedError(MakeRpcError(ClientRpcErrorCodes::DeserializationError, failure.what()));
    return false;
  }
  command.Service->Parent().Log.LogResponse(command, response);
  return true;
}

void ThrowNotMocked(const Object& command, const char* operation) {
  const Type type = command.GetLife().Type();
  throw NotImplementedError(Concat(type ? FullName(type->key) : typeid(command).name(), ".", operation, "()"));
}

}  // namespace lumaro::net::detail

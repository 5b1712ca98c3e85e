/*
 * Returns the object to its pool, or destroys it when no pool accepts it.
 */
#include "game/app/pooling/PooledGameObject.h"

#include "game/app/pooling/PrefabPool.h"

namespace lumaro {

void PooledGameObject::Release() {
  if (Pool && Pool->IsAcceptingReturnedObjects()) Pool->Release(*this);
  else Destroy(Owner());
}

}  // namespace lumaro

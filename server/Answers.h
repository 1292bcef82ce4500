#pragma once

#include "server/Commands.h"

namespace server {

// Executes a request in a transaction. A refusal rolls it back.
Answer executeInTransaction(Call& call);
// The same for a message with an id: if its answer is stored, returns that instead of executing the message again.
Answer executeOnce(Call& call, int id);

}  // namespace server

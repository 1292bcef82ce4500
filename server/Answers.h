#pragma once

#include "server/Commands.h"

namespace server {

// Executes a request in one transaction. A refusal rolls it back.
Answer answerNow(Call& call);
// The same for a message with an id. It is executed only once: if it is repeated, the stored answer is sent again.
Answer answerOnce(Call& call, int id);

}  // namespace server

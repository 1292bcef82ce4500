#pragma once

// A test fails when it logged an error. One that provokes errors says how many: no more and no fewer may come.
void expectErrors(int count);

#pragma once

// A test fails if it logs errors. One that provokes errors has to announce their exact number.
void expectErrors(int count);

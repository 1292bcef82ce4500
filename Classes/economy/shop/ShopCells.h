#pragma once

class Node;

// What the cells of all sections have in common.

Node* getShopCell(Node& section, int index);
void showAmount(Node* cell, int amount);
// On a button with a coin or the like beside the number: the two stay in its middle.
void showPrice(Node* button, int price);
// Until there is something new.
void showTimeLeft(Node* section, int seconds);
void playDotAnim(Node* cell);

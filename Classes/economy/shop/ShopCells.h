#pragma once

class Node;

// Helpers for the cells of all sections.

Node* getShopCell(Node& section, int index);
void showAmount(Node* cell, int amount);
// For a button with a currency icon beside the number: both stay centred.
void showPrice(Node* button, int price);
// The time until new offers.
void showTimeLeft(Node* section, int seconds);
void playDotAnim(Node* cell);

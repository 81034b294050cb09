/*
 * Holds one open flag, closed at first, with handlers to set it.
 */
import { useState } from "react";

export function useModalStates() {
  const [isModalOpen, setIsModalOpen] = useState(false);
  return {
    isModalOpen,
    openModal: () => setIsModalOpen(true),
    closeModal: () => setIsModalOpen(false),
  };
}
